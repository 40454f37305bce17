// The styles that generated documents share, and the notices on the home screen.
import { Hono } from 'hono';
import type { Env } from './lib/call';

/** The reader's fonts by the end of the stylesheet's name; nothing is fetched for them. */
const FONTS: Record<string, string> = {
  'zh-cn': "'PingFang SC', 'Noto Sans SC', 'Noto Sans CJK SC'",
  'zh-tw': "'PingFang TC', 'Noto Sans TC', 'Noto Sans CJK TC'",
  en: "'Inter', 'Noto Sans'",
  ja: "'Hiragino Sans', 'Noto Sans JP', 'Noto Sans CJK JP'",
  ko: "'Apple SD Gothic Neo', 'Noto Sans KR', 'Noto Sans CJK KR'",
};

/**
 * The body takes its font from --asset-font, which this sheet never sets. A sheet from the fonts
 * route defines it on :root, and a document that links none falls back to system-ui.
 */
const SHARED = `
:root { color-scheme: light; --ink: #3d352a; --soft: #857c70; --line: #e9dfd0; --accent: #b07a35; }
* { box-sizing: border-box; }
body { margin: 0; color: var(--ink); background: #fffdf9; line-height: 1.7; overflow-wrap: anywhere;
  font-family: var(--asset-font, system-ui), sans-serif; }
.page { padding: 20px; }
h1, h2, h3 { line-height: 1.35; margin: 1.4em 0 0.5em; }
h1 { font-size: 26px; margin-top: 0; }
h2 { font-size: 20px; padding-bottom: 6px; border-bottom: 1px solid var(--line); }
h3 { font-size: 17px; color: var(--accent); }
a { color: var(--accent); }
img, svg, video { max-width: 100%; height: auto; }
table { width: 100%; border-collapse: collapse; font-size: 14px; }
th, td { padding: 8px 10px; border: 1px solid var(--line); text-align: start; vertical-align: top; }
th { background: #f8f1e6; }
blockquote { margin: 1em 0; padding: 2px 16px; border-left: 3px solid var(--accent); color: var(--soft); }
hr { border: 0; border-top: 1px solid var(--line); margin: 2em 0; }
`;

/** One line for everybody, by language. Phones of other makers read it too. */
const NOTICES = {
  en: ['This is a test back end: whatever you enter stays on the machine that it runs on.'],
  zh: ['当前连接的是测试后端，您填写的内容只保存在运行它的电脑上。'],
  'zh-TW': ['目前連接的是測試後端，您填寫的內容只會保存在執行它的電腦上。'],
  ja: ['テスト用サーバーに接続しています。入力した内容は、サーバーが動いているパソコンにのみ保存されます。'],
  ko: ['테스트 서버에 연결되어 있습니다. 입력한 내용은 서버가 실행 중인 컴퓨터에만 저장됩니다.'],
  vi: ['Đây là máy chủ thử nghiệm: những gì bạn nhập chỉ được lưu trên máy đang chạy nó.'],
};

/**
 * Each pattern also takes a variant of the name: notification-dev.json answers like
 * notification.json, and asset-shared-v2.css like asset-shared.css. The template begins with a
 * line break, which trimStart removes.
 */
export const assetHost = new Hono<Env>()
  .get('/public/:name{notification(-dev)?\\.json}', (c) => c.json({ android: NOTICES }))
  .get('/public/:name{asset-shared(-v2)?\\.css}', (c) => c.body(SHARED.trimStart(), 200, CSS))
  .get('/public/fonts/:name{font-[-a-z]+\\.css}', (c) => {
    // Cuts off both ends of the name, so font-zh-cn.css gives zh-cn. The route's pattern admits
    // lower case and hyphens only, so the keys of FONTS have to be written that way. font-fr.css
    // gives fr, which has no entry, and ends in a 404.
    const fonts = FONTS[c.req.param('name').slice('font-'.length, -'.css'.length)];
    return fonts ? c.body(`:root { --asset-font: ${fonts}; }\n`, 200, CSS) : c.notFound();
  });

/**
 * May stand below the routes because their handlers read it only when a request comes, after the
 * module has loaded.
 */
const CSS = { 'Content-Type': 'text/css; charset=utf-8' };
