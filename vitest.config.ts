import { defineConfig, mergeConfig } from 'vitest/config'
import { cores, patience, zoneAt } from './tests/machine.ts'
import app from './vite.config.ts'

process.env.TZ = zoneAt(12)

/** Tests that replace `location`, which only works in a separate process. */
const ALONE = ['src/shell/runtime.test.ts']

/** Newer versions of Node.js have a `localStorage` of their own, which would hide the one of jsdom. */
const NO_STORAGE = ['--no-experimental-webstorage'].filter(flag => process.allowedNodeEnvironmentFlags.has(flag))

const inBrowser = { environment: 'jsdom', setupFiles: ['tests/setup.ts'] }

export default mergeConfig(app, defineConfig({
  test: {
    restoreMocks: true,
    maxWorkers: Math.max(2, cores), // with a single worker, all test files would share their state
    execArgv: NO_STORAGE,
    vmMemoryLimit: '1GB',
    testTimeout: patience(30),
    hookTimeout: patience(30),
    expect: { poll: { timeout: patience(10) } },
    setupFiles: ['tests/patientWait.ts'],
    projects: [
      // each file gets a new window, but each worker loads jsdom only once: this takes a quarter of the time
      { extends: true, test: { name: 'app', include: ['{src,hybrid}/**/*.test.ts'], exclude: ALONE, pool: 'vmForks', ...inBrowser } },
      { extends: true, test: { name: 'alone', include: ALONE, ...inBrowser } },
      { extends: true, test: { name: 'node', include: ['{service,pictures,scripts,tests}/**/*.test.ts'] } },
    ],
  },
}))
