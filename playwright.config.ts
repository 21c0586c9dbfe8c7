import { existsSync } from 'node:fs'
import { delimiter, join } from 'node:path'
import { defineConfig } from '@playwright/test'
import type { PhoneOptions } from './tests/phone'

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable']

/** Chromium as the system has it; CHROMIUM names another one. */
const chromium = process.env.CHROMIUM ?? (process.env.PATH ?? '').split(delimiter)
  .flatMap(folder => NAMES.map(name => join(folder, name))).find(existsSync)

export default defineConfig<PhoneOptions>({
  testDir: 'tests',
  fullyParallel: true,
  workers: 6,
  reporter: 'list',
  forbidOnly: !!process.env.CI,
  use: {
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    launchOptions: { executablePath: chromium, args: ['--disable-background-networking', '--disable-component-update', '--disable-sync'] },
    trace: 'retain-on-failure',
  },
  projects: [
    { name: 'android', use: { os: 'android' } },
    { name: 'ios', use: { os: 'ios' } },
  ],
})
