// The captcha's page by itself: what it takes for a challenge on screen. Too early, and an empty layer blocks the app;
// too late, and people can't touch what they see.
import { expect, test } from '@playwright/test';
import { buildAliyunCaptchaHtml } from '../src/auth/captcha/buildAliyunCaptchaHtml';

const UNSEEN = {
  'without content': '<div style="width: 50px; height: 50px"></div>',
  hidden: '<div style="visibility: hidden"><b>Slide</b></div>',
  transparent: '<div style="opacity: 0"><b>Slide</b></div>',
  'not laid out': '<div style="display: none"><b>Slide</b></div>',
  'outside the window': '<b style="position: fixed; left: -500px">Slide</b>',
  'cut away': `<div style="position: fixed; width: 50px; height: 50px; overflow: hidden">
    <b style="position: absolute; top: 80px">Slide</b></div>`,
  'an image that never came': '<img src="data:," width="50" height="50">',
};

test('a challenge counts once people can see it', async ({ page }) => {
  const region = `it's a \\ region`;
  await page.clock.install();
  await page.evaluate(() => {
    const messages: string[] = [];
    const ReactNativeWebView = { postMessage: (text: string) => messages.push(JSON.parse(text).type) };
    Object.assign(window, { messages, ReactNativeWebView });
  });
  await page.setContent(buildAliyunCaptchaHtml(region, 'prefix', 'scene', 'ja'));
  expect(await page.evaluate('AliyunCaptchaConfig.region')).toBe(region);

  const challenges = () => page.evaluate('messages.filter((type) => type === "challengeVisible").length');
  const draw = (html: string) =>
    page.evaluate((text) => document.body.insertAdjacentHTML('beforeend', text), html);
  for (const [what, html] of Object.entries(UNSEEN)) {
    await draw(html);
    // The page looks ten times a second.
    await page.clock.runFor(100);
    expect(await challenges(), what).toBe(0);
  }
  await draw('<canvas width="50" height="50"></canvas>');
  await expect.poll(challenges).toBe(1);
  await draw('<b>Slide</b>');
  await page.clock.runFor(100);
  expect(await challenges()).toBe(1);
});
