// Work that agents do on request, with a form: it takes a while, and a document comes of it.
import { refuse, type Call } from '../lib/call';
import { profilesOf } from '../profiles';
import { addAsset } from '../assets';
import { assetResource, settleAsset } from './assets';
import type { Reply, StreamEvent } from './generation';
import { nameChild } from './replies/childNames';
import { spoken } from './replies/pace';
import { readPerson, type Reading } from './replies/reading';
import { describeSelf, weighElements } from './replies/talk';

/**
 * Shared with the card that `offerYear` sends, whose id must find the writer below.
 */
export const ANNUAL_REPORT = 'annual-report';

const WORKING_MS = 8_000;
/**
 * Only sets `readyAt`, and isn't scaled by the pace as the wait in `work` is: at a pace of 1 that
 * wait takes 8 seconds of these 120.
 */
const LONGEST_WORK_MS = 120_000;

interface Document {
  type: string;
  title: string;
  subTitle: string;
  text: string;
}
type FormData = Record<string, unknown>;

/** By the ids that skills and messages name. */
const WRITERS: Record<string, (reading: Reading, data: FormData) => Document> = {
  'child-name': nameChild,
  [ANNUAL_REPORT]: (reading, { year }) => {
    const { say, person } = reading;
    const title = say(
      `${year}年度报告`,
      `Report on ${year}`,
      `${year}年 年間レポート`,
      `${year}년 연간 리포트`,
      `Báo cáo năm ${year}`,
    );
    const text = `# ${title}\n\n${describeSelf(reading)}\n\n${weighElements(reading)}`;
    return { type: 'ANNUAL_REPORT', title, subTitle: person.nickname, text };
  },
};

/** What would be done, and what stands in its way. */
export function findInstruction(
  c: Call,
  userId: string,
  id: string,
  data: FormData,
): { run: () => Reply; obstacle?: StreamEvent['error'] } {
  // Looks at own keys only, or an id such as 'toString' would find a method that every object
  // inherits.
  const write = Object.hasOwn(WRITERS, id) ? WRITERS[id] : undefined;
  if (!write) return refuse(404, 'No such instruction');
  const own = profilesOf(c.var.store, userId);
  const named = [data.profile, data.profileId];
  // The form of a skill names the person as `profile`, the card of `offerYear` as `profileId`. An
  // id that matches none of the user's profiles falls back to the default one without an error.
  const person = own.find((profile) => named.includes(profile.id)) ?? own.find(({ isDefault }) => isDefault);
  if (!person) return refuse(400, 'This needs a profile');
  // `work` is a generator, so calling `run` adds no asset yet; that happens when the first event
  // is asked for.
  const run = () => work(c, readPerson(person, c.req.header('x-locale')), (reading) => write(reading, data));
  // For a birth in 1990, 1990 passes and 1989 meets the obstacle. A missing year becomes NaN,
  // which compares as false and meets it too.
  if (id !== ANNUAL_REPORT || Number(data.year) >= person.solarTime.year) return { run };
  const errorMessage = 'The year lies before the birth';
  return { run, obstacle: { code: 400, errorCode: 'ANNUAL_REPORT_YEAR_BEFORE_BIRTH', errorMessage } };
}

function* work(c: Call, reading: Reading, write: (reading: Reading) => Document): Reply {
  const { store, replyPace } = c.var;
  const { say, person } = reading;
  // Written before the asset is added, so a writer that throws leaves no asset behind.
  const { type, title, subTitle, text } = write(reading);
  const asset = addAsset(store, person.userId, {
    name: title,
    type,
    readyAt: Date.now() + LONGEST_WORK_MS,
    appScreen: text,
    widget: `**${title}**\n\n${subTitle}`,
    data: {
      typeName: say('文档', 'Document', '文書', '문서', 'Tài liệu'),
      profileName: person.nickname,
      title,
      subTitle,
    },
  });
  // A reply that is stopped during a pause leaves the loop in `Generation.run`, which closes this
  // generator and so runs the `finally` block.
  try {
    yield { event: { resource: assetResource(asset) } };
    const label = say('正在撰写', 'Writing', '書いています', '쓰는 중', 'Đang viết');
    yield { event: { process: label } };
    yield { after: WORKING_MS * replyPace, event: { process: label } };
    // Must come before the next event, since `assetResource` adds the widget and data only on
    // success. From here on, a stop leaves the asset as it is.
    settleAsset(store, asset, 'SUCCESS');
    yield { event: { resource: assetResource(asset) } };
    yield* spoken(replyPace, [
      say(
        '写好了。慢慢看，有不明白的地方随时问我。',
        'It is ready. Take your time with it, and ask me whatever isn’t clear.',
        'できました。ゆっくり読んで、わからないところは聞いてください。',
        '다 썼습니다. 천천히 읽어 보시고, 궁금한 점은 언제든 물어보세요.',
        'Đã xong. Cứ đọc từ từ, chỗ nào chưa rõ thì hỏi tôi nhé.',
      ),
    ]);
  } finally {
    // Nobody goes on with what broke off.
    if (asset.status === 'PROCESSING') settleAsset(store, asset, 'FAILED');
  }
}
