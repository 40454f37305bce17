// Documents in the HTML that agents write. Their words are those of the reports, which exist in several languages.
import { markdownParser } from '../../src/rich-text/text/markdownParser';
import { reportParagraphs, type ReportType } from '../reports/texts';

/**
 * Returns the whole content for a locale: bare markdown from notes, a full HTML page from the
 * others.
 */
type Writer = (locale: string) => string;

/** A chapter for each month: some twenty screens of a phone. */
export const yearBook: Writer = (locale) => {
  const texts = (['LIFE', 'CAREER', 'LOVE', 'WEALTH', 'PERSONALITY'] as const).flatMap((type) =>
    sections(type, locale),
  );
  // The dates below are midnight in UTC. In a time zone west of it, 1 January would be formatted
  // as December.
  const nameOf = new Intl.DateTimeFormat(locale, { month: 'long', timeZone: 'UTC' });
  // Each month takes the next four texts: April, with index 3, gets places 12 to 15. Twelve months
  // need 48, so the remainder starts again from the first when there are fewer. With no texts at
  // all the index is NaN, and the empty string steps in.
  const chapters = Array.from({ length: 12 }, (_, month) => [
    `<h1 style="margin-top:48px; text-align:center">${nameOf.format(Date.UTC(2027, month))}</h1>`,
    image(`wide/month-${month + 1}`),
    ...[0, 1, 2, 3].map((place) => texts[(month * 4 + place) % texts.length] ?? ''),
  ]);
  return page(locale, '2027', [cover('2027', '丁未'), months(), ...chapters.flat()]);
};

/**
 * Three boxes that hold more than they show: one scrolls down, one cuts off at 180px, and one
 * scrolls sideways over a chart 900px wide. The sections are dealt out so that none appears twice,
 * and missing ones leave their box empty.
 */
export const clipped: Writer = (locale) => {
  const [first = '', second = '', ...others] = sections('LIFE', locale);
  return page(locale, 'clipped', [
    image('wide/moving'),
    `<div style="height:260px; overflow:auto; border:1px solid #e9dfd0; border-radius:12px; padding:0 16px">${first}${second}</div>`,
    `<div style="max-height:180px; overflow:hidden; margin:20px 0">${others[0] ?? ''}</div>`,
    `<div style="overflow-x:auto"><div style="width:900px">${months()}</div></div>`,
    ...others.slice(1, 3),
  ]);
};

/** Half of them wait by the browser's own means, half by a script that knows the address. */
export const lateImages: Writer = (locale) => {
  const places = ['spring', 'summer', 'autumn', 'winter', 'pond', 'gate'];
  const texts = sections('LOVE', locale);
  // Odd places (summer, winter, gate) have only data-src and wait for the script; the others use
  // loading="lazy". The minimum height keeps room for pictures that haven't come, so that they
  // don't all crowd into view at once.
  const pictures = places.map((place, index) =>
    index % 2
      ? `<img alt="" data-src="${address(`wide/${place}`)}" style="min-height:160px">`
      : `<img alt="" loading="lazy" src="${address(`wide/${place}`)}" style="min-height:160px">`,
  );
  const script = `<script>
    var seen = new IntersectionObserver(function (entries) {
      entries.forEach(function (entry) {
        if (!entry.isIntersecting) return;
        entry.target.src = entry.target.getAttribute('data-src');
        seen.unobserve(entry.target);
      });
    });
    document.querySelectorAll('img[data-src]').forEach(function (image) { seen.observe(image); });
  </script>`;
  // The script goes last because it looks for its pictures as soon as it is parsed, and they have
  // to be in the page by then.
  return page(locale, 'garden', [...pictures.flatMap((one, index) => [one, texts[index] ?? '']), script]);
};

export const lostImage: Writer = (locale) =>
  page(locale, 'teahouse', [
    '<img alt="" src="/files/assets/lost/teahouse.png">',
    ...sections('CAREER', locale).slice(0, 2),
    image('wide/teahouse'),
  ]);

export const notes: Writer = (locale) =>
  reportParagraphs('WEALTH', locale)
    .slice(0, 2)
    .map(({ title, text }) => `## ${title}\n\n${text}`)
    .join('\n\n');

/**
 * The match for a fenced block stops at the nearest closing fence. A greedy one would also remove
 * the prose between two diagrams.
 */
const sections = (type: ReportType, locale: string): string[] =>
  reportParagraphs(type, locale).map(
    ({ title, text }) =>
      // Diagrams are drawn by the app, not by documents.
      `<section><h2>${title}</h2>${markdownParser.render(text.replace(/\`\`\`[^]*?\`\`\`/g, ''))}</section>`,
  );

/**
 * The path is a shape and a name, such as wide/pond. The route that serves it accepts only
 * lower-case letters, digits and hyphens in the name.
 */
const address = (path: string) => `/files/assets/pictures/${path}.png`;
const image = (path: string) => `<img alt="" src="${address(path)}">`;

/**
 * The negative margins cancel the 20px padding of .page, so the colour reaches the edges.
 */
const cover = (year: string, pillar: string) =>
  '<header style="margin:-20px -20px 24px; padding:56px 24px; text-align:center; color:#fffdf9; ' +
  'background:linear-gradient(160deg, #b97c66, #e1b577)">' +
  `<div style="font-size:56px; font-weight:700; line-height:1.1">${year}</div>` +
  `<div style="margin-top:8px; letter-spacing:0.4em">${pillar}</div></header>`;

/** How the months of the year go, as bars. */
function months(): string {
  // Bars stand on y = 110, so a height of 88 starts at y = 22. The last one begins at x = 285 and
  // ends at 301, inside the 310 of the viewBox. Only heights above 70 are green, so the fourth
  // bar, exactly 70, is not.
  const bars = [52, 61, 48, 70, 83, 76, 64, 58, 71, 88, 66, 74].map((height, month) => {
    const x = 10 + month * 25;
    return (
      `<rect x="${x}" y="${110 - height}" width="16" height="${height}" rx="4" fill="${height > 70 ? '#53c694' : '#e1b577'}"/>` +
      `<text x="${x + 8}" y="126" font-size="10" text-anchor="middle" fill="#857c70">${month + 1}</text>`
    );
  });
  return `<svg viewBox="0 0 310 132" width="100%" role="img" aria-label="1–12">${bars.join('')}</svg>`;
}

/**
 * The inline style follows the shared sheet, so its width for pictures wins over the max-width
 * rules there. Paths stay relative to the server here; readable puts the origin in front when it
 * answers.
 */
const page = (locale: string, title: string, parts: readonly string[]) => `<!DOCTYPE html>
<html lang="${locale}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<link rel="stylesheet" href="/public/asset-shared.css">
<style>img { display: block; width: 100%; margin: 20px 0; border-radius: 12px; }</style>
</head>
<body>
<div class="page">
${parts.join('\n')}
</div>
</body>
</html>`;
