import { defineConfig } from '@playwright/test';

// Roads through the built app (`dist/web`), each against a back end of its own: see e2e/app.ts.
export default defineConfig({
  testDir: 'e2e',
  outputDir: '.expo/browser-tests',
  fullyParallel: true,
  workers: process.env.CI ? 4 : undefined,
  forbidOnly: !!process.env.CI,
  // Only for what hangs: on a busy machine a sound road takes many times as long as on an idle one.
  timeout: 600_000,
  // The first screen comes once the whole start is over. Beside thirty busy processes that alone has taken a minute.
  expect: { timeout: 180_000 },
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
