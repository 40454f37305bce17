// Texts of every kind that agents and reports write, in three languages of different looks.
import { radarChartConfig, xyChartConfig } from '../diagrams/chartSettings';

/**
 * These names are also the labels of the gallery's buttons and the values that its link accepts.
 * The gallery falls back to "answer", so that one has to stay. A name added here must be written
 * in all three languages before the samples compile.
 */
type Sample = 'answer' | 'card' | 'charts' | 'document';
/**
 * The gallery compares the app's language with these codes as they are spelled here, underscore
 * included, and uses "en" for the rest. A new language needs an entry in the samples and a place
 * in that comparison.
 */
type SampleLanguage = 'en' | 'zh_cn' | 'vi';

/**
 * An empty name gives a fence without a language, which the pie chart uses, so the samples hold
 * both kinds of block. The source must not contain a line of three backticks, as that would close
 * the fence early.
 */
const fence = (source: string, name = 'mermaid') => `\`\`\`${name}\n${source}\n\`\`\``;

/**
 * The style attribute stands in single quotes because the font's name inside it needs double ones.
 * The frame runs from 1 to 319 in a box 320 wide, which leaves room for its stroke. The dot sits
 * at 140, 48, where the first curve ends and the second takes over with its control point mirrored
 * to 200, 86. Keep blank lines out of it, since the cards embed it in a block of HTML.
 */
const picture = `<svg viewBox="0 0 320 90" width="320" height="90" style='font-family:"SourceHanSerifSC-Bold"'>
<defs><linearGradient id="g"><stop offset="0" stop-color="#f7d7a9"/><stop offset="1" stop-color="#c18542"/></linearGradient></defs>
<rect x="1" y="1" width="318" height="88" rx="12" fill="#fffbf5" stroke="url(#g)"/>
<path d="M20 62 Q 80 10 140 48 T 300 26" fill="none" stroke="url(#g)" stroke-width="4" stroke-linecap="round"/>
<circle cx="140" cy="48" r="6" fill="#c18542"/></svg>`;

/**
 * Writes three fenced charts from the words of one language. The settings must come before the
 * chart's keyword, and the line has six values for the six ages. Radar axes get the plain ids t0,
 * t1 and so on, with the translated word as a label. Five traits give the values 60, 77, 94, 71
 * and 88; the remainder keeps them from 60 to 99, under the maximum of 100. Five parts give 30,
 * 25, 20, 15 and 10; a seventh would get 0 and an eighth a negative share. Words stand inside
 * double quotes, so they can't contain any.
 */
const charts = (words: {
  title: string;
  axis: string;
  ages: string;
  traits: string[];
  parts: string[];
}) => `## ${words.title}

${fence(`${xyChartConfig()}xychart-beta
    title "${words.title}"
    x-axis "${words.ages}" [10, 20, 30, 40, 50, 60]
    y-axis "${words.axis}" 0 --> 100
    line [35, 48, 72, 64, 88, 76]`)}

${fence(`${radarChartConfig()}radar-beta
${words.traits.map((trait, index) => `axis t${index}["${trait}"]`).join('\n')}
curve c{${words.traits.map((_, index) => 60 + ((index * 17) % 40)).join(', ')}}
max 100`)}

${fence(`pie title ${words.title}\n${words.parts.map((part, index) => `"${part}" : ${30 - index * 5}`).join('\n')}`, '')}`;

/**
 * Unlike a card, this is a complete document with its own head and a stylesheet at a relative
 * address. The title and the text go in as markup without escaping, so an ampersand or angle
 * bracket in them has to be written as an entity. The text comes twice, which puts the picture
 * between two paragraphs.
 */
const page = (title: string, text: string) => `<!DOCTYPE html>
<html><head><title>${title}</title><link rel="stylesheet" href="public/asset-shared.css"></head>
<body style="margin:24px;color:#5d4421;line-height:1.8"><h1>${title}</h1><p>${text}</p>${picture}<p>${text}</p></body></html>`;

/**
 * Layout matters in these strings. The blank line before the three dashes keeps the paragraph
 * above from becoming a heading, and the three spaces before the inner dashes make them a list
 * within item 2. A card has no blank lines, because in Markdown one would end the block of HTML
 * that its div begins. Backticks are escaped, as the texts are template literals. The languages
 * share their class names and differ in words, so a change of structure belongs in all three.
 */
export const samples: Record<SampleLanguage, Record<Sample, string>> = {
  en: {
    answer: `## What your chart says

Your day master is <span class="text-wuxing-mu">yang Wood</span>, born in early spring: **rooted, upright and patient**. Wood is at its strongest now, so it looks for <span class="text-wuxing-huo">Fire</span> to shine and for <span class="text-wuxing-jin">Metal</span> to give it shape.

### Three things to keep in mind

1. **Work** – say yes to the role that lets you *teach*.
2. **Money** – income grows slowly. A plan with small steps suits you:
   - put something aside on the same day each month;
   - wait a night before you sign.
3. **Love** – you need someone who laughs easily.

> A tree does not hurry, yet it reaches the light.

| Element | Share | What it brings |
|---|:-:|---|
| Wood | 42 % | growth, kindness, stubbornness |
| Fire | 18 % | warmth, and the wish to be seen |
| Water | 25 % | ideas that come at night |

You can read more about the [ten gods](https://example.org/ten-gods), or ask me about \`2026\`.

---

Which of the three would you like to look at first?`,
    card: `<div class="p-4 bg-amber-50 rounded-lg">
<h3>Day master: yang Wood</h3>
<p style="font-size:1.1em;line-height:1.6">A tall tree in <strong>early spring</strong>. It wants <span class="text-wuxing-huo">warmth</span> more than water.</p>
<ul><li>Favourable: <span class="text-wuxing-huo">Fire</span>, <span class="text-wuxing-tu">Earth</span></li><li>With care: <span class="text-wuxing-shui">Water</span></li></ul>
${picture}
<table><tr><th>Year</th><th>Month</th><th>Day</th><th>Hour</th></tr><tr><td>甲子</td><td>丙寅</td><td>甲辰</td><td>庚午</td></tr></table>
<blockquote>What grows slowly stands long.</blockquote>
</div>`,
    charts: charts({
      title: 'How your luck moves',
      axis: 'Energy',
      ages: 'Age',
      traits: ['Drive', 'Insight', 'Warmth', 'Patience', 'Order'],
      parts: ['Wood', 'Fire', 'Earth', 'Metal', 'Water'],
    }),
    document: page(
      'A year in bloom',
      'The months from March to June carry you. Begin what needs courage, and finish what is old.',
    ),
  },
  zh_cn: {
    answer: `## 命盘解读

你的日主是<span class="text-wuxing-mu">甲木</span>，生于寅月，**得令而旺**。木旺则喜<span class="text-wuxing-huo">火</span>来泄秀，也需要<span class="text-wuxing-jin">金</span>来修剪成材。

### 三点提醒

1. **事业**：适合带人、讲授，把经验说出来。
2. **财运**：细水长流。与其求快，不如稳步积累：
   - 每月固定一天存一笔；
   - 大额支出，隔一夜再决定。
3. **感情**：你需要一个爱笑的人。

> 十年树木，百年树人。

| 五行 | 占比 | 含义 |
|---|:-:|---|
| 木 | 42% | 生长、仁厚、固执 |
| 火 | 18% | 热情，渴望被看见 |
| 水 | 25% | 夜里冒出来的灵感 |

想了解更多，可以看看[十神的含义](https://example.org/ten-gods)，也可以直接问我 \`2026\` 年的流年。

---

你想先聊哪一点？`,
    card: `<div class="p-4 bg-amber-50 rounded-lg">
<h3>日主：甲木</h3>
<p style="font-size:1.1em;line-height:1.6">初春的一棵大树，<strong>得令而旺</strong>。比起水，它更需要<span class="text-wuxing-huo">温暖</span>。</p>
<ul><li>喜用：<span class="text-wuxing-huo">火</span>、<span class="text-wuxing-tu">土</span></li><li>慎用：<span class="text-wuxing-shui">水</span></li></ul>
${picture}
<table><tr><th>年柱</th><th>月柱</th><th>日柱</th><th>时柱</th></tr><tr><td>甲子</td><td>丙寅</td><td>甲辰</td><td>庚午</td></tr></table>
<blockquote>慢慢长大的树，站得最久。</blockquote>
</div>`,
    charts: charts({
      title: '运势起伏',
      axis: '能量',
      ages: '年龄',
      traits: ['行动', '洞察', '热情', '耐心', '条理'],
      parts: ['木', '火', '土', '金', '水'],
    }),
    document: page('花开的一年', '三月到六月，顺风而行。需要勇气的事，此时开始；拖了很久的事，此时了结。'),
  },
  vi: {
    answer: `## Lá số của bạn nói gì

Nhật chủ của bạn là <span class="text-wuxing-mu">Giáp Mộc</span>, sinh vào đầu xuân: **vững rễ, ngay thẳng và kiên nhẫn**. Mộc đang vượng nên cần <span class="text-wuxing-huo">Hỏa</span> để toả sáng và <span class="text-wuxing-jin">Kim</span> để thành hình.

### Ba điều nên nhớ

1. **Công việc** – hãy nhận vai trò cho bạn được *truyền dạy*.
2. **Tiền bạc** – thu nhập tăng chậm. Kế hoạch từng bước nhỏ hợp với bạn:
   - mỗi tháng để dành vào cùng một ngày;
   - chờ qua một đêm trước khi ký.
3. **Tình yêu** – bạn cần một người hay cười.

> Cây không vội vàng, nhưng vẫn vươn tới ánh sáng.

| Ngũ hành | Tỷ lệ | Ý nghĩa |
|---|:-:|---|
| Mộc | 42 % | sinh trưởng, nhân hậu, cứng cỏi |
| Hỏa | 18 % | nhiệt huyết, mong được nhìn thấy |
| Thủy | 25 % | những ý tưởng đến lúc đêm khuya |

Bạn có thể đọc thêm về [thập thần](https://example.org/ten-gods), hoặc hỏi tôi về năm \`2026\`.

---

Bạn muốn xem điều nào trước?`,
    card: `<div class="p-4 bg-amber-50 rounded-lg">
<h3>Nhật chủ: Giáp Mộc</h3>
<p style="font-size:1.1em;line-height:1.6">Một cây lớn giữa <strong>đầu xuân</strong>. Cây cần <span class="text-wuxing-huo">hơi ấm</span> hơn là nước.</p>
<ul><li>Thuận lợi: <span class="text-wuxing-huo">Hỏa</span>, <span class="text-wuxing-tu">Thổ</span></li><li>Cẩn trọng: <span class="text-wuxing-shui">Thủy</span></li></ul>
${picture}
<table><tr><th>Năm</th><th>Tháng</th><th>Ngày</th><th>Giờ</th></tr><tr><td>甲子</td><td>丙寅</td><td>甲辰</td><td>庚午</td></tr></table>
<blockquote>Cây lớn chậm thì đứng lâu.</blockquote>
</div>`,
    charts: charts({
      title: 'Vận trình của bạn',
      axis: 'Năng lượng',
      ages: 'Tuổi',
      traits: ['Hành động', 'Thấu hiểu', 'Ấm áp', 'Kiên nhẫn', 'Ngăn nắp'],
      parts: ['Mộc', 'Hỏa', 'Thổ', 'Kim', 'Thủy'],
    }),
    document: page(
      'Một năm nở hoa',
      'Từ tháng Ba đến tháng Sáu, mọi việc thuận buồm. Hãy bắt đầu điều cần can đảm.',
    ),
  },
};
