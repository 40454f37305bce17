// The pages that explain the terms of a chart. The app shows them in a drawer of its own.
import { Hono } from 'hono';
import { html, raw } from 'hono/html';
import MarkdownIt from 'markdown-it';
import { languageCodeMap } from '../src/i18n/languages';
import type { Env } from './lib/call';
import { findWikiEntry, type WikiEntry } from './wiki/entries';

/**
 * With breaks on, a single line break in a text shows as a new line instead of a space. HTML
 * inside the Markdown stays off by default, so tags in a text come out as visible characters;
 * pageOf relies on this when it passes the result through raw.
 */
const markdown = new MarkdownIt({ breaks: true });

/**
 * The wildcard hands the whole path to findWikiEntry, which sorts out language, section and term
 * itself. The query plays no part in finding the entry: just the exact value "dark" for theme
 * changes the colours, and anything else, or nothing, gives the light page.
 */
export const wiki = new Hono<Env>().get('/wiki/*', (c) => {
  const entry = findWikiEntry(c.req.path);
  return entry ? c.html(pageOf(entry, c.req.query('theme') === 'dark')) : c.notFound();
});

/**
 * The html tag escapes the strings put into it, while nested html pieces and raw go in as they
 * are; rendered Markdown needs raw, or readers would see its tags. The term is marked as Chinese
 * whatever the page's language, and shrinks when longer than two characters: 甲 keeps 34px, 十二长生
 * gets 24px. A title equal to the term is left out, as are an empty list of facts and a section
 * about the concept that has no text.
 */
const pageOf = ({ language, title, term, facts, text, about }: WikiEntry, isDark: boolean) =>
  html`<!doctype html>
    <html lang="${languageCodeMap[language]}" class="${isDark ? 'dark' : ''}">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width" />
      <title>${title}</title>
      <style>
        body {
          margin: 0 auto;
          padding: 4px 20px 32px;
          max-width: 560px;
          font:
            15px/1.75 system-ui,
            'PingFang SC',
            'Noto Sans CJK SC',
            sans-serif;
          color: #3d352a;
          overflow-wrap: anywhere;
        }
        header {
          display: flex;
          align-items: center;
          gap: 16px;
          margin: 16px 0;
        }
        .term {
          flex: none;
          font:
            600 34px/1.3 'Noto Serif CJK SC',
            'Songti SC',
            serif;
          color: #b07a35;
        }
        .long {
          font-size: 24px;
        }
        h1 {
          margin: 0;
          font-size: 20px;
          line-height: 1.35;
        }
        ul.facts {
          display: flex;
          flex-wrap: wrap;
          gap: 6px;
          margin: 6px 0 0;
          padding: 0;
          list-style: none;
          font-size: 13px;
          line-height: 1.5;
        }
        .facts li {
          padding: 1px 10px;
          border-radius: 12px;
          background: #b07a3520;
        }
        h2,
        h3,
        h4 {
          margin: 1.4em 0 0.3em;
          font-size: 16px;
        }
        blockquote {
          margin: 1em 0;
          padding-left: 14px;
          border-left: 3px solid #e1b577;
          font-style: italic;
        }
        table {
          border-collapse: collapse;
          display: block;
          overflow-x: auto;
        }
        th,
        td {
          padding: 4px 10px;
          border-bottom: 1px solid #b07a3540;
          white-space: nowrap;
        }
        img {
          max-width: 100%;
        }
        .about {
          margin-top: 28px;
          border-top: 1px solid #b07a3540;
          color: #6f675c;
        }
        .dark body {
          color: #e9e2d6;
        }
        .dark .about {
          color: #b3aa9b;
        }
      </style>
      <header>
        <span class="term ${term.length > 2 ? 'long' : ''}" lang="zh">${term}</span>
        <div>
          ${title === term ? '' : html`<h1>${title}</h1>`}
          ${
            facts.length > 0
              ? html`<ul class="facts">
                  ${facts.map((fact) => html`<li>${fact}</li>`)}
                </ul>`
              : ''
          }
        </div>
      </header>
      <main>${raw(markdown.render(text))}</main>
      ${
        about?.text
          ? html`<section class="about">
              <h2>${about.title}</h2>
              ${raw(markdown.render(about.text))}
            </section>`
          : ''
      }
    </html>`;
