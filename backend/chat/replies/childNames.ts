// Names for a child, by the elements that its chart likes.
import { toTraditional } from '../../chart/traditional';
import { capital } from '../../chart/words';
import type { Reading } from './reading';

/** For each element two classic names and two modern ones, with their reading. */
const NAMES: Record<string, readonly (readonly [name: string, reading: string])[]> = {
  木: [
    ['松年', 'Songnian'],
    ['若兰', 'Ruolan'],
    ['一林', 'Yilin'],
    ['小禾', 'Xiaohe'],
  ],
  火: [
    ['明昭', 'Mingzhao'],
    ['晴川', 'Qingchuan'],
    ['夏阳', 'Xiayang'],
    ['小灿', 'Xiaocan'],
  ],
  土: [
    ['安岳', 'Anyue'],
    ['怀瑾', 'Huaijin'],
    ['一城', 'Yicheng'],
    ['小圆', 'Xiaoyuan'],
  ],
  金: [
    ['鸣铮', 'Mingzheng'],
    ['秋白', 'Qiubai'],
    ['一诺', 'Yinuo'],
    ['小铃', 'Xiaoling'],
  ],
  水: [
    ['清源', 'Qingyuan'],
    ['思涵', 'Sihan'],
    ['一帆', 'Yifan'],
    ['小溪', 'Xiaoxi'],
  ],
};

/**
 * Gives two names for each element in `good`, in that order. With 木 and 水 and the style 'modern'
 * the rows are 一林, 小禾, 一帆 and 小溪.
 */
export function nameChild(reading: Reading, { surname, style }: Record<string, unknown>) {
  const { say, person, element, elements, good } = reading;
  // Form values have no known type. Without a usable surname the given names stand alone.
  const family = typeof surname === 'string' ? surname.trim() : '';
  // Relies on the order in `NAMES`, classic pair first. Any style but 'modern', even a missing
  // one, takes the classic pair, and an element without a list adds no rows.
  const rows = good.flatMap((name) =>
    (NAMES[name] ?? []).slice(...(style === 'modern' ? [2] : [0, 2])).map(([given, sound]) => {
      // Chinese and English readers get the characters as listed, the other three languages the
      // traditional ones. The surname stays as it was typed.
      const traditional = toTraditional(given);
      const written = say(given, given, traditional, traditional, traditional);
      return `| ${family}${written} | ${sound} | ${capital(element(name))} |`;
    }),
  );
  const head = say(
    '| 名字 | 读音 | 五行 |',
    '| Name | Reading | Element |',
    '| 名前 | 読み | 五行 |',
    '| 이름 | 읽기 | 오행 |',
    '| Tên | Cách đọc | Ngũ hành |',
  );
  const title = say(
    `给${person.nickname}的名字`,
    `Names for ${person.nickname}`,
    `${person.nickname}さんへの名前`,
    `${person.nickname}에게 어울리는 이름`,
    `Tên cho ${person.nickname}`,
  );
  const reason = say(
    `这张命盘喜欢${elements(good)}，下面的名字都带着这种气息。大声叫一叫，最顺口的那个多半就是它。`,
    `This chart likes ${elements(good)}, and each of these names has something of it. Call them across a playground: the one that comes easily is the one.`,
    `この命式は${elements(good)}を好みます。どの名前にもその気配があります。声に出して呼んでみて、いちばん自然なものを選んでください。`,
    `이 사주는 ${elements(good)} 기운을 좋아합니다. 아래 이름에는 모두 그 느낌이 있습니다. 소리 내어 불러 보고 가장 자연스러운 것을 고르세요.`,
    `Lá số này hợp ${elements(good)}, và mỗi cái tên dưới đây đều có nét ấy. Hãy gọi to lên: tên nào thuận miệng nhất thì chọn.`,
  );
  // Rows are joined by single line breaks, because a blank line would end the Markdown table; the
  // heading and the reason need blank lines around them.
  const text = `# ${title}\n\n${reason}\n\n${[head, '|---|---|---|', ...rows].join('\n')}`;
  // Has the shape of `Document` in the instructions, where `work` turns it into an asset.
  return { type: 'DOCUMENT', title, subTitle: elements(good), text };
}
