import { defineConfig } from '@playwright/test'
import { launchOptions } from './tests/chromium'
import { cores, patience, zoneAt } from './tests/machine'
import type { PhoneOptions } from './tests/phone'

// the service and the phone share their day, but not their hour
process.env.TZ = zoneAt(11)

export default defineConfig<PhoneOptions>({
  testDir: 'tests',
  testMatch: '*.spec.ts',
  fullyParallel: true,
  // a journey keeps a browser and a service busy, but also waits for the app's own delays
  workers: Math.max(2, Math.floor(cores * 0.75)),
  timeout: patience(120),
  expect: { timeout: patience(30) },
  reporter: 'list',
  forbidOnly: !!process.env.CI,
  use: {
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: zoneAt(14),
    launchOptions,
    serviceWorkers: 'block', // it would fetch the whole app for every journey
    screenshot: 'only-on-failure', // for more, run the journey again with --trace on
  },
  // A journey runs on Android. Where the rules differ it is tagged: @ios runs there alone, @both on both phones.
  projects: [
    { name: 'android', use: { os: 'android' }, grepInvert: /@ios/ },
    { name: 'ios', use: { os: 'ios' }, grep: /@ios|@both/ },
  ],
})
