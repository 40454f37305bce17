import { defineConfig } from '@playwright/test';

// Roads through the built app (`dist/web`), each against a back end of its own: see e2e/app.ts.
export default defineConfig({
  testDir: 'e2e',
  outputDir: '.expo/browser-tests',
  fullyParallel: true,
  workers: process.env.CI ? 4 : undefined,
  forbidOnly: !!process.env.CI,
  timeout: 60_000,
  reporter: [['list'], ['json', { outputFile: '.expo/test-results/browser.json' }]],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'Asia/Shanghai',
    trace: 'retain-on-failure',
    launchOptions: { executablePath: process.env.CHROMIUM_PATH ?? '/usr/bin/chromium' },
  },
});
