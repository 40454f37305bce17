// What the app reads before anybody signs in: its start-up configuration and the maker's pages.
import { Hono } from 'hono';
import { html } from 'hono/html';
import { ok, type Env } from './lib/call';
import { page } from './lib/page';

/** Versions by store. An empty `force_version` forces nobody to update. */
const APP_CONFIG = {
  force_version: '',
  latest: '',
  update_url: '',
  android: {},
  google_play: {},
  huawei: {},
  xiaomi: {},
};

/**
 * None of these handlers looks at a session, so they answer before sign-in.
 */
export const documents = new Hono<Env>()
  .post('/rest/files/app-config', (c) => ok(c, APP_CONFIG))

  .get('/policies/en/:name{(privacy|terms)\\.html}', (c) => {
    // The pattern in the route lets only `privacy.html` and `terms.html` through, so whatever
    // isn't privacy is terms.
    const title = c.req.param('name').startsWith('privacy') ? 'Privacy policy' : 'Terms of service';
    return c.html(
      page(title, html`<p>This page holds the place of the maker's text while the app is developed.</p>`),
    );
  })
  .get('/policies/zh_cn/:name{(privacy|terms)(_cn)?\\.html}', (c) => {
    // The ending `_cn` is optional: `privacy.html` and `privacy_cn.html` give the same page.
    const title = c.req.param('name').startsWith('privacy') ? '隐私政策' : '服务条款';
    // The Chinese pages name their language to `page`; the English ones leave that argument out.
    return c.html(page(title, html`<p>开发期间，此页代替正式文本。</p>`, 'zh-CN'));
  })
  .get('/about', (c) =>
    c.html(
      page(
        'About this app',
        html`<p>This page holds the place of the maker's own while the app is developed.</p>`,
      ),
    ),
  )
  .get('/', (c) =>
    c.html(page('Local back end', html`<p>The app's back end for development and tests. It listens.</p>`)),
  );
