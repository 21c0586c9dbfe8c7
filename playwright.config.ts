import { defineConfig } from '@playwright/test'
import { launchOptions } from './tests/chromium'
import { cores, patience, zoneAt } from './tests/machine'
import type { PhoneOptions } from './tests/phone'

// service and phone have the same date but different hours, so that tests notice a wrong time zone
process.env.TZ = zoneAt(11)

export default defineConfig<PhoneOptions>({
  testDir: 'tests',
  testMatch: '*.spec.ts',
  fullyParallel: true,
  // each test runs a browser and a service, but often waits for delays of the app
  workers: Math.max(2, Math.floor(cores * 0.75)),
  timeout: patience(120),
  expect: { timeout: patience(30) },
  reporter: 'list',
  forbidOnly: !!process.env.CI,
  use: {
    actionTimeout: patience(30),
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    locale: 'zh-CN',
    timezoneId: zoneAt(14),
    launchOptions,
    serviceWorkers: 'block', // it would load the whole app in every test
    screenshot: 'only-on-failure', // for more details, run the test again with --trace on
  },
  // Tests run on Android. Where the rules of the phones differ, a test has the tag @ios (only iOS) or @both.
  projects: [
    { name: 'android', use: { os: 'android' }, grepInvert: /@ios/ },
    { name: 'ios', use: { os: 'ios' }, grep: /@ios|@both/ },
  ],
})
