// What the makers show on the home screen: quick actions, banners, and skills worth a try. Every language at once.
import type { LocalizedText } from '../../src/chat/engine/types';
import { ICONS } from './icons';

/** What tests can make of the document. */
export const VARIANTS = ['usual', 'invalid', 'too-new', 'no-actions'] as const;
/**
 * Taken from the list, so a variant added there is known to the types as well.
 */
export type Variant = (typeof VARIANTS)[number];

/**
 * Puts the document together from the tables below. The host goes before every picture address;
 * the variant changes single fields and leaves the rest as usual.
 */
export function featureConfig(host: string, variant: Variant) {
  // False for the other variants, and spreading false adds nothing, so the field is then absent
  // and not empty.
  const forNewerApps = variant === 'too-new' && { minAppVersion: { ios: '99.0', android: '99.0' } };
  // Takes a key of ICONS but writes its value into the address. The rest of the name must fit the
  // route in home.ts that draws the icon.
  const icon = (name: keyof typeof ICONS) => `${host}/dev/home_quick_action_icon_${ICONS[name]}.webp`;
  const picture = (shape: 'square' | 'wide', name: string) =>
    `${host}/files/assets/pictures/${shape}/${name}.png`;
  // The id finds the texts and also names the picture. Its type comes from the keys of SKILLS, so
  // a skill without texts doesn't compile.
  const skill = (skillId: keyof typeof SKILLS) => ({
    skillId,
    ...SKILLS[skillId],
    imageUrl: picture('square', `skill-${skillId}`),
  });

  // "as const" keeps each icon a literal, which icon() needs to accept it. The field serves only
  // to build imageUrl and is taken out before the action goes into the document.
  const quickActions = [
    {
      id: 1,
      type: 'skill',
      skillId: 'liuyao',
      agentId: 'quilmar',
      icon: 'liuyao',
      title: SKILLS.liuyao.title,
    },
    {
      id: 2,
      type: 'function',
      functionName: 'birthTime',
      agentId: 'quilmar-time',
      icon: 'birthTime',
      title: BIRTH_TIME,
    },
    {
      id: 3,
      type: 'function',
      functionName: 'baziMatch',
      agentId: 'quilmar',
      icon: 'baziMatch',
      title: MATCH,
    },
    {
      id: 4,
      type: 'function',
      functionName: 'xiYongShen',
      agentId: 'quilmar-wuxing',
      icon: 'xiYongShen',
      title: ELEMENTS,
    },
  ] as const;
  // The page of a document in which everything is valid but for what the variant changes, so a
  // test sees the effect of that one change.
  return {
    // A text is no version, and the app refuses the whole document for it.
    schemaVersion: variant === 'invalid' ? '1' : 1,
    version: '2026-01',
    updatedAt: '2026-01-01T00:00:00.000Z',
    quickActions:
      variant === 'no-actions'
        ? []
        : quickActions.map(({ icon: name, ...action }) => ({
            ...action,
            imageUrl: icon(name),
            ...forNewerApps,
          })),
    featureCarousel: BANNERS.map(({ name, ...banner }) => ({
      ...banner,
      imageUrl: picture('wide', name),
      ...forNewerApps,
    })),
    hotSkillGroups: [
      {
        title: say(
          '先问一问',
          '先問一問',
          'Ask Before You Act',
          '迷う前に',
          '먼저 물어보세요',
          'Hỏi trước khi làm',
        ),
        items: [skill('liuyao'), skill('good-day'), skill('today')],
      },
      {
        title: say('为了家人', '為了家人', 'For the Family', '家族のために', '가족을 위해', 'Cho gia đình'),
        items: [skill('child-name'), skill('good-day')],
      },
    ],
  };
}

/**
 * All six are plain strings, so the compiler notices a missing language but not two in the wrong
 * order. This has to stand above the constants that follow: they call it while the module loads,
 * when a const further down can't be used yet.
 */
const say = (zh: string, zhTW: string, en: string, ja: string, ko: string, vi: string) =>
  ({ zh, 'zh-TW': zhTW, en, ja, ko, vi }) satisfies LocalizedText;

/**
 * Texts of the quick actions that call a function. The one that starts a skill borrows its title
 * from SKILLS.
 */
const BIRTH_TIME = say(
  '定时辰',
  '定時辰',
  'Find Birth Time',
  '出生時刻推定',
  '출생 시간 추정',
  'Tìm giờ sinh',
);
const MATCH = say('八字合盘', '八字合盤', 'BaZi Match', '四柱相性', '사주 궁합', 'Hợp Bát Tự');
const ELEMENTS = say('喜用神', '喜用神', 'Lucky Elements', '喜用神', '용신 찾기', 'Ngũ hành hợp');

/** Each is offered by an agent: the app recommends nothing that nobody can do. */
const SKILLS = {
  liuyao: {
    title: say('六爻问事', '六爻問事', 'I Ching Oracle', '六爻占い', '육효점', 'Quẻ Lục Hào'),
    subtitle: say(
      '一事一问，六爻作答',
      '一事一問，六爻作答',
      'One question, six lines',
      'ひとつの問いに、六つの爻',
      '한 가지 질문, 여섯 효',
      'Một câu hỏi, sáu hào',
    ),
  },
  'good-day': {
    title: say(
      '挑个好日子',
      '挑個好日子',
      'Pick a Good Day',
      '良い日を選ぶ',
      '좋은 날 고르기',
      'Chọn ngày tốt',
    ),
    subtitle: say(
      '搬家、结婚、签约',
      '搬家、結婚、簽約',
      'For a move, a wedding, a contract',
      '引っ越し、結婚、契約に',
      '이사, 결혼, 계약',
      'Chuyển nhà, cưới hỏi, ký kết',
    ),
  },
  today: {
    title: say('今日运势', '今日運勢', 'Your Day', '今日の運勢', '오늘의 운세', 'Vận hôm nay'),
    subtitle: say(
      '今天会带来什么',
      '今天會帶來什麼',
      'What today holds for you',
      '今日がもたらすもの',
      '오늘이 가져올 것들',
      'Hôm nay mang đến điều gì',
    ),
  },
  'child-name': {
    title: say(
      '给孩子起名',
      '給孩子取名',
      'Name a Child',
      '子どもの名づけ',
      '아이 이름 짓기',
      'Đặt tên cho con',
    ),
    subtitle: say(
      '合命盘，也好听',
      '合命盤，也好聽',
      'In tune with the chart',
      '命式に合い、響きもよく',
      '사주에 어울리고 듣기 좋게',
      'Hợp lá số, lại êm tai',
    ),
  },
};

/**
 * For links that are the same in each language: a banner's link is a text by language, like its
 * title.
 */
const everywhere = (path: string) => say(path, path, path, path, path, path);
/** A conversation with a question that is already written. */
const question = (text: string) => `/ai/reports/agentChat?agent=shan&q=${encodeURIComponent(text)}`;

/**
 * The name picks the wide picture and is left out of the document. Where a link carries a
 * question, it differs by language, so that the words waiting in the conversation are the reader's
 * own: "Moving house next month" goes into q as "Moving%20house%20next%20month".
 */
const BANNERS = [
  {
    name: 'banner-chart',
    title: say(
      '一眼看懂命盘',
      '一眼看懂命盤',
      'Your Chart at a Glance',
      '命式をひと目で',
      '한눈에 보는 내 사주',
      'Hiểu nhanh lá số',
    ),
    link: everywhere('/ai/reports/dashboard'),
  },
  {
    name: 'banner-moving',
    title: say(
      '哪天搬家好',
      '哪天搬家好',
      'A Good Day to Move',
      '引っ越しに良い日',
      '이사하기 좋은 날',
      'Ngày tốt chuyển nhà',
    ),
    link: say(
      question('下个月搬家'),
      question('下個月搬家'),
      question('Moving house next month'),
      question('来月の引っ越し'),
      question('다음 달 이사'),
      question('Chuyển nhà tháng sau'),
    ),
  },
  {
    name: 'banner-match',
    title: say(
      '你们合得来吗',
      '你們合得來嗎',
      'Do You Two Match?',
      'ふたりの相性は',
      '우리 둘의 궁합은',
      'Hai bạn có hợp nhau?',
    ),
    link: everywhere('/relationship'),
  },
];
