// For people who don't know the hour of their birth: what each of the twelve would make of them.
import { readChart } from '../../chart/chart';
import type { Reading } from './reading';

/** With a long table. */
export function compareHours({ say, person, nameOfCycle, dayMasterSees }: Reading): string {
  const { year, month, day } = person.solarTime;
  const rows = Array.from({ length: 12 }, (_, index) => {
    // The first begins an hour before midnight; its middle is the same day's beginning.
    const solarTime = { year, month, day, hour: index * 2, minute: 0 };
    const pillar = readChart({ ...person, solarTime }).pillars[3]!.pillar.getName();
    const hours = `${(index * 2 + 23) % 24}:00–${index * 2 + 1}:00`;
    return `| ${hours} | ${nameOfCycle(pillar)} | ${dayMasterSees(pillar.charAt(0)).sense} |`;
  });
  const head = say(
    '| 时间 | 时柱 | 重视 |',
    '| Hours | Pillar | You care about |',
    '| 時間 | 時柱 | 大切にすること |',
    '| 시간 | 시주 | 중요한 것 |',
    '| Giờ | Trụ giờ | Bạn coi trọng |',
  );
  const table = [head, '|---|---|---|', ...rows].join('\n');
  return say(
    `同一天出生的人，差的就是这根时柱。先看看哪几行像你：\n\n${table}\n\n再告诉我人生里的两三个转折，比如哪一年搬家、换工作或成家，我们一起缩小范围。`,
    `What tells people of one birthday apart is the pillar of the hour. See first which of these lines sound like you:\n\n${table}\n\nThen tell me two or three turning points of your life, such as the year of a move, a new job or a wedding, and we narrow it down together.`,
    `同じ日に生まれた人を分けるのは時柱です。まず、自分に近い行を探してみてください。\n\n${table}\n\n次に、引っ越し、転職、結婚など、人生の転機を二つ三つ教えてください。一緒に絞りこみましょう。`,
    `같은 날 태어난 사람을 가르는 것은 시주입니다. 먼저 나와 비슷한 줄을 찾아보세요.\n\n${table}\n\n그리고 이사, 이직, 결혼처럼 인생의 전환점을 두세 가지 알려 주세요. 함께 좁혀 봅시다.`,
    `Điều phân biệt những người cùng ngày sinh là trụ giờ. Trước hết hãy xem dòng nào giống bạn:\n\n${table}\n\nSau đó kể tôi nghe hai ba bước ngoặt trong đời, như năm chuyển nhà, đổi việc hay kết hôn, rồi ta cùng thu hẹp lại.`,
  );
}
