// The few pages that people see from this server, in one plain frame.
import { html } from 'hono/html';

/** `window.theme` is set by the app before it shows a page. */
export function page(title: string, content: ReturnType<typeof html>, language = 'en') {
  return html`<!doctype html>
    <html lang="${language}">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      <style>
        body {
          margin: auto;
          padding: 24px;
          max-width: 480px;
          font: 16px/1.6 system-ui;
          color: #222;
          background: #fff;
        }
        .dark body {
          color: #eee;
          background: #111;
        }
        button {
          display: block;
          width: 100%;
          margin: 12px 0;
          padding: 12px;
          font: inherit;
          text-align: start;
        }
      </style>
      <script>
        document.documentElement.className = window.theme ?? '';
      </script>
      <h1>${title}</h1>
      ${content}
    </html>`;
}
