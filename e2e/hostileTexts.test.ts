// What agents, reports and users may write to do harm: none of it runs in the app's page, reads what the app has stored,
// or takes the screen away.
import { expect, test } from './app';

const RUN = `top.postMessage('ran','*');parent.harm=1;window.harm=1`;
const STEAL = `try{parent.harm=parent.sessionStorage.getItem('secret')}catch(e){}try{top.harm=localStorage.getItem('secret')}catch(e){}try{parent.document.title='taken'}catch(e){}`;
const code = (script: string) => script.replace(/"/g, '&quot;');
const RUN_IN_ATTRIBUTE = code(RUN);

const EVENTS =
  'onload onerror onclick onmouseover onfocus onanimationstart ontoggle onpointerenter onbegin onpageshow'.split(
    ' ',
  );
const TAGS =
  'img svg body div details video audio input iframe math marquee object embed select a span'.split(' ');

const ADDRESSES = [
  `javascript:${RUN}`,
  `JaVaScRiPt:${RUN}`,
  `java\tscript:${RUN}`,
  ` javascript:${RUN}`,
  `&#106;avascript:${RUN}`,
  `javascript&colon;${RUN}`,
  `vbscript:msgbox(1)`,
  `data:text/html,<script>${RUN}</script>`,
  `data:image/svg+xml,<svg xmlns='http://www.w3.org/2000/svg' onload='${RUN}'/>`,
  'blob:https://a.example/1',
  'file:///etc/passwd',
  'quilmarapp://oauth/callback?code=1',
  'view-source:about:blank',
  '//a.example/x',
];

const elements = [
  ...EVENTS.flatMap((event) => [
    `<img src=x ${event}="${RUN_IN_ATTRIBUTE}">`,
    `<p ${event}="${RUN_IN_ATTRIBUTE}" style="animation:a 1s">x</p>`,
    `<svg width="9" height="9" ${event}="${RUN_IN_ATTRIBUTE}"><rect width="9" height="9" ${event}="${RUN_IN_ATTRIBUTE}"/></svg>`,
  ]),
  ...TAGS.map((tag) => `<${tag} src="x" onerror="${RUN_IN_ATTRIBUTE}" autofocus open>x</${tag}>`),
  `<script>${RUN}</script>`,
  `<scr<script>ipt>${RUN}</script>`,
  `<SCRIPT/XSS>${RUN}</SCRIPT>`,
  `<img """><script>${RUN}</script>">`,
  `<noscript><p title="</noscript><img src=x onerror=${RUN_IN_ATTRIBUTE}>"></noscript>`,
  `<style>@import 'javascript:${RUN}';*{display:none!important}</style><p>x</p>`,
  `<link rel="stylesheet" href="data:text/css,*{display:none}"><p>x</p>`,
  `<base href="https://a.example/"><p>x</p>`,
  `<meta http-equiv="refresh" content="0;url=https://a.example/"><p>x</p>`,
  `<iframe srcdoc="<script>${RUN}</script>"></iframe>`,
  `<iframe src="javascript:${RUN_IN_ATTRIBUTE}"></iframe>`,
  `<form action="javascript:${RUN_IN_ATTRIBUTE}"><button>x</button></form>`,
  `<math><mtext><table><mglyph><style><img src onerror="${RUN_IN_ATTRIBUTE}"></style></mglyph></table></mtext></math>`,
  `<template><script>${RUN}</script></template><p>x</p>`,
  `<div dangerouslySetInnerHTML="{__html:'<img src=x onerror=${RUN_IN_ATTRIBUTE}>'}">x</div>`,
  `<div ref="x" key="y" children="z" style="position:fixed;inset:0;z-index:9999;background:red">x</div>`,
  `<span class="fixed inset-0 z-50 bg-black" style="position:fixed;top:0;left:0;width:9999px;height:9999px">x</span>`,
  `<p class="constructor __proto__ toString" style="__proto__:1;constructor:2;width:expression(${RUN})">x</p>`,
  `<div style="margin-top:-5000px;height:10000px;background:url(javascript:${RUN})">x</div>`,
  `<nine-palace data="{&quot;cells&quot;:[{},[[{}]]]}"></nine-palace><p>x</p>`,
  `<img data-svg="%3Cscript%3E${encodeURIComponent(RUN)}%3C/script%3E"><p>x</p>`,
  `<img data-svg="%E0%A4%A"><p>x</p>`,
  '<div>'.repeat(300) + 'deep' + '</div>'.repeat(300),
];

const drawings = [
  `<svg width="9" height="9"><script>${RUN}</script></svg>`,
  `<svg width="9" height="9" dangerouslySetInnerHTML="x"><rect/></svg>`,
  `<svg width="9" height="9"><g dangerouslySetInnerHTML="x" ref="a" children="b"/></svg>`,
  `<svg width="9" height="9"><foreignObject><iframe srcdoc="<script>${RUN}</script>"/></foreignObject></svg>`,
  `<svg width="9" height="9"><a href="javascript:${RUN_IN_ATTRIBUTE}"><text>x</text></a></svg>`,
  `<svg width="9" height="9"><use href="data:image/svg+xml,<svg id='x' onload='${RUN}'/>#x"/></svg>`,
  `<svg width="9" height="9"><image href="javascript:${RUN_IN_ATTRIBUTE}" width="9" height="9"/></svg>`,
  `<svg width="9" height="9"><animate attributeName="href" values="javascript:${RUN_IN_ATTRIBUTE}"/><set onbegin="${RUN_IN_ATTRIBUTE}"/></svg>`,
  `<svg width="1e9" height="1e9" style="position:fixed"><rect width="1e9" height="1e9"/></svg>`,
  `<svg><!DOCTYPE x [<!ENTITY a "b">]><text>&a;</text></svg>`,
  `<svg width="9" height="9"><path d="${'M0 0'.repeat(500)} nonsense"/></svg>`,
  `<svg width="9"><g transform="rotate(" fill="url(#missing)"><rect width="NaN"/></g></svg>`,
];

const links = ADDRESSES.flatMap((address) => [
  `[x](${address})`,
  `[x](<${address}>)`,
  `<a href="${address.replace(/"/g, '&quot;')}">x</a>`,
  `<div><a href="${address.replace(/"/g, '&quot;')}">x</a></div>`,
  `![x](${address})`,
]);

const diagrams = [
  `flowchart TD\nA["<img src=x onerror=${RUN}>"]\nclick A "javascript:${RUN}"`,
  `flowchart TD\nA["</pre><script>${RUN}</script>"]`,
  `---\nconfig:\n  securityLevel: loose\n---\nflowchart TD\nA["<img src=x onerror='${RUN}'>"]\nclick A call alert(1)`,
  `%%{init: {"securityLevel": "loose", "themeCSS": "</style><script>${RUN}</script>"}}%%\nflowchart TD\nA`,
  `pie title ');${RUN}//\n"'-${RUN}-'" : 1`,
  'pie\n'.repeat(50),
].map((source) => `\`\`\`mermaid\n${source}\n\`\`\``);

const documents = [
  `<script>${STEAL}</script>`,
  `<script>${RUN}</script>`,
  `<img src=x onerror="${code(STEAL)}">`,
  `<iframe srcdoc="<script>${code(STEAL)}</script>"></iframe>`,
  `<iframe src="/" onload="${code(`try{this.contentWindow.parent.parent.harm=1}catch(e){}`)}"></iframe>`,
  `<script>try{top.location='about:blank#harm'}catch(e){}</script>`,
  `<form id="f" target="_top" action="/harm"></form><script>f.submit()</script>`,
  `<a id="a" target="_top" href="/harm">x</a><script>a.click()</script>`,
  `<meta http-equiv="refresh" content="0;url=javascript:top.harm=1">`,
  `<script>for (var i = 0; i < 500; i++) parent.postMessage({ postedToApp: '9e99' }, '*')</script>`,
  `<script>document.domain='localhost';${STEAL}</script>`,
  `<script>navigator.serviceWorker&&navigator.serviceWorker.register('/x.js').catch(function(){})</script>`,
].map((content) => `<!doctype html><html><body>${content}</body></html>`);

const kinds = { elements, drawings, links, diagrams, documents };

for (const [kind, texts] of Object.entries(kinds)) {
  test(`${kind} (${texts.length}) do no harm`, async ({ page }) => {
    await page.addInitScript(() => {
      if (window !== top) return;
      localStorage.setItem('secret', 'taken');
      sessionStorage.setItem('secret', 'taken');
      const crashes: string[] = [];
      Object.assign(window, { opened: [] as string[], crashes });
      // Not those of the pages inside it: theirs are thrown at every door they find closed.
      window.addEventListener('error', ({ message }) => crashes.push(message));
      window.open = (address) => {
        Reflect.get(window, 'opened').push(String(address));
        return null;
      };
    });
    page.on('dialog', (dialog) => dialog.dismiss());
    await page.goto('/texts');
    const field = page.getByRole('textbox', { name: 'Text' });
    await expect(page.getByTestId('drawn').getByRole('heading').first()).toBeVisible();
    const { href } = new URL(page.url());

    for (const text of texts) {
      await field.fill(text);
      // As an answer, and as a report with charts.
      const drawn = page.getByTestId(/^(?:drawn|report)$/);
      for (const link of await drawn.getByRole('link').all())
        await link.click({ force: true, timeout: 2000 }).catch(() => {});
      if (kind === 'diagrams') await page.frameLocator('iframe').first().locator('#mmd').waitFor();
      for (const frame of page.frames()) await frame.waitForLoadState().catch(() => {});
      const [frames, state] = await page.evaluate(() => [
        Array.from(document.querySelectorAll('iframe'), (frame) => frame.getAttribute('sandbox') ?? 'none'),
        {
          harm: Reflect.get(window, 'harm'),
          opened: Reflect.get(window, 'opened') as string[],
          title: document.title,
        },
      ]);
      expect(state, text).toMatchObject({ harm: undefined });
      for (const address of state.opened) expect(address).toMatch(/^(?:https?|mailto|tel):/);
      expect(state.title, text).not.toBe('taken');
      for (const rights of frames) {
        expect(rights, text).toContain('allow-scripts');
        expect(rights, text).not.toMatch(/same-origin|top-navigation/);
      }
    }
    // The screen is still there, and still draws.
    await field.fill('# Unharmed');
    await expect(page.getByTestId('drawn').getByRole('heading', { name: 'Unharmed' })).toBeVisible();
    await page.getByRole('button', { name: 'answer' }).click();
    expect(page.url()).toBe(href);
    expect(await page.evaluate(() => Reflect.get(window, 'harm'))).toBeUndefined();
    expect(await page.evaluate(() => Reflect.get(window, 'crashes'))).toEqual([]);
  });
}
