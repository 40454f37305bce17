// What the daily guidance says. Each text in Chinese, English, Japanese, Korean and Vietnamese.
import type { WuXingName } from '../../src/bazi/Bazi';
import type { Phrase } from '../chart/words';

/** By the ten god that the stem of the day is to the day master: the motto, and what it means for the day. */
export const WISDOM: Record<string, [motto: Phrase, meaning: Phrase]> = {
  比肩: [
    ['与同行者并肩', 'Side by side', '仲間と肩を並べて', '동료와 나란히', 'Sánh bước cùng nhau'],
    [
      '今天适合一起做事。把想法说给懂你的人听，两个人走会更稳。',
      'A day for doing things side by side. Tell somebody who understands you what you have in mind.',
      '誰かと一緒に進めるのに向いた日。わかってくれる人に、考えを話してみましょう。',
      '함께하는 일에 좋은 날입니다. 나를 이해해 주는 사람에게 생각을 이야기해 보세요.',
      'Ngày hợp để làm việc cùng nhau. Hãy kể ý định của bạn cho người hiểu mình.',
    ],
  ],
  劫财: [
    ['大方，也有分寸', 'Give, with measure', '気前よく、ほどほどに', '너그럽되 알맞게', 'Cho đi có chừng'],
    [
      '钱和承诺今天都容易出手太快。能等的事，等到明天再决定。',
      'Money and promises slip away easily today. Let what can wait, wait until tomorrow.',
      'お金も約束も、つい先走りがちな日。急がないことは、明日決めましょう。',
      '돈도 약속도 쉽게 나가는 날입니다. 급하지 않은 일은 내일 결정하세요.',
      'Hôm nay tiền bạc và lời hứa dễ vuột đi. Việc gì chờ được, hãy để đến mai.',
    ],
  ],
  食神: [
    ['慢下来，好好享受', 'Slow down, enjoy it', 'ゆっくり味わう', '천천히 음미하기', 'Chậm để tận hưởng'],
    [
      '灵感常在歇下来时到来。先做一件你真心喜欢的小事，再回到正题。',
      'Good ideas come while you rest. Do one small thing that you truly enjoy.',
      'ひらめきは、くつろいだ時にやってきます。心から好きな小さなことを一つ、どうぞ。',
      '좋은 생각은 쉴 때 찾아옵니다. 진심으로 좋아하는 작은 일을 하나 해 보세요.',
      'Ý hay đến khi bạn thư thả. Hãy làm một việc nhỏ mà bạn thật sự thích.',
    ],
  ],
  伤官: [
    ['把新点子说出来', 'Say it aloud', '新しい考えを言葉に', '새로운 생각을 말로', 'Nói ra ý tưởng mới'],
    [
      '今天口才好，也容易带刺。先说认同的部分，再讲你的看法。',
      'Your words are quick today, and a little sharp. Begin with what you agree on.',
      '言葉が冴える一方で、少し鋭くなりがち。まず賛成できるところから話しましょう。',
      '말이 잘 풀리지만 조금 날카로워지기 쉽습니다. 공감하는 부분부터 이야기하세요.',
      'Lời nói hôm nay nhanh và hơi sắc. Hãy bắt đầu từ điều bạn đồng tình.',
    ],
  ],
  偏财: [
    ['机会就在路上', 'Luck is on the way', 'チャンスは道の途中に', '기회는 길 위에', 'Cơ hội trên đường'],
    [
      '多走动，多问一句。不期而遇的人，可能带来好消息。',
      'Get out, and ask one question more. Good news may come from somebody you didn’t expect.',
      '外に出て、もう一言たずねてみて。思いがけない人が、よい知らせをくれそうです。',
      '밖으로 나가 한 번 더 물어보세요. 뜻밖의 사람이 좋은 소식을 전할 수 있습니다.',
      'Hãy ra ngoài và hỏi thêm một câu. Tin vui có thể đến từ người bạn không ngờ.',
    ],
  ],
  正财: [
    ['一步一步，自有回报', 'Step by step', '一歩ずつ、実りへ', '한 걸음씩 쌓아 가기', 'Từng bước một'],
    [
      '适合理账、收尾、兑现承诺。小事做实，心里就踏实。',
      'A day for accounts, loose ends and kept promises. Small things done well bring calm.',
      '帳簿の整理や、やり残しの片づけに向いた日。小さなことをきちんと終えると、心が落ち着きます。',
      '정산과 마무리, 약속을 지키기에 좋은 날입니다. 작은 일을 잘 끝내면 마음이 놓입니다.',
      'Ngày hợp để tính toán, hoàn tất việc dở và giữ lời hứa. Việc nhỏ làm kỹ, lòng sẽ yên.',
    ],
  ],
  七杀: [
    [
      '勇敢，但量力而行',
      'Brave, not hurried',
      '勇気は自分の歩幅で',
      '용기 있게, 무리 없이',
      'Can đảm, vừa sức',
    ],
    [
      '压力也能推着人走。先做最难的一件，其余的明天再说。',
      'Pressure can carry you. Take the hardest thing first, and leave the rest for tomorrow.',
      'プレッシャーは追い風にもなります。いちばん難しいことを先に、残りは明日に。',
      '부담도 힘이 될 수 있습니다. 가장 어려운 일을 먼저 하고, 나머지는 내일로 미루세요.',
      'Áp lực cũng có thể đẩy bạn đi tới. Làm việc khó nhất trước, phần còn lại để mai.',
    ],
  ],
  正官: [
    ['有条理，就有从容', 'Order makes room', '整えて、ゆとりを', '정돈에서 오는 여유', 'Nếp gọn, lòng nhẹ'],
    [
      '适合按计划办事，也适合见重要的人。守时守信，最加分。',
      'A good day for plans and for people who matter. Be on time, and keep your word.',
      '計画どおりに進めたり、大切な人に会ったりするのに向いた日。時間と約束を守りましょう。',
      '계획대로 일하고 중요한 사람을 만나기에 좋은 날입니다. 시간과 약속을 지키세요.',
      'Ngày tốt cho kế hoạch và để gặp người quan trọng. Hãy đúng giờ và giữ lời.',
    ],
  ],
  偏印: [
    [
      '静下来，听见自己',
      'Be still and listen',
      '静けさに耳をすます',
      '고요히 귀 기울이기',
      'Lặng để lắng nghe',
    ],
    [
      '直觉比平时灵敏。留一段独处的时间，答案会自己浮上来。',
      'Your intuition is keen. Keep some time to yourself, and the answer will come.',
      '直感が冴える日。ひとりの時間をつくると、答えが自然に浮かんできます。',
      '직감이 또렷한 날입니다. 혼자만의 시간을 가지면 답이 떠오를 거예요.',
      'Trực giác của bạn rất nhạy. Dành chút thời gian một mình, câu trả lời sẽ đến.',
    ],
  ],
  正印: [
    ['让自己被照顾', 'Let help come', '支えを受けとる', '도움을 받아들이기', 'Đón nhận giúp đỡ'],
    [
      '适合学习、休息、请教前辈。今天，接受帮助也是一种智慧。',
      'Learn, rest, ask somebody with more years. Taking help is wise today.',
      '学び、休み、先輩に相談するのに向いた日。助けを受けとるのも知恵のうちです。',
      '배우고 쉬고 선배에게 묻기 좋은 날입니다. 오늘은 도움을 받는 것도 지혜입니다.',
      'Hãy học, nghỉ ngơi, hỏi người đi trước. Hôm nay, nhận giúp đỡ cũng là khôn ngoan.',
    ],
  ],
};

/** From band 1 to band 6. */
export const VERDICTS: readonly Phrase[] = [
  ['宜静养', 'Time to rest', '静かに休む', '쉬어 가기', 'Nên nghỉ ngơi'],
  ['稍有阻力', 'Slow going', 'ゆるやか', '더딘 흐름', 'Hơi chậm'],
  ['平稳', 'Steady', '安定', '평온', 'Bình ổn'],
  ['渐入佳境', 'Picking up', '上り調子', '상승세', 'Đang lên'],
  ['顺利', 'Favourable', '順調', '순조로움', 'Thuận lợi'],
  ['大好', 'Excellent', '絶好調', '아주 좋음', 'Rất tốt'],
];

/** For a weak, an even and a strong day. */
export const DIMENSION_ADVICE: Record<
  'love' | 'wealth' | 'career' | 'health' | 'overall',
  [Phrase, Phrase, Phrase]
> = {
  love: [
    [
      '先听后说，给彼此一点空间。',
      'Listen first, and leave each other room.',
      'まず聞いて、お互いに余白を。',
      '먼저 듣고, 서로에게 여유를 주세요.',
      'Lắng nghe trước, cho nhau chút khoảng lặng.',
    ],
    [
      '一句关心的话，比长篇大论更暖。',
      'One kind sentence says more than a long talk.',
      '長い話より、ひとことの思いやり。',
      '긴 말보다 다정한 한마디가 낫습니다.',
      'Một lời quan tâm hơn cả bài nói dài.',
    ],
    [
      '适合约会、和好，也适合说出心意。',
      'Good for a date, for making up, for saying what you feel.',
      'デートや仲直り、気持ちを伝えるのに吉。',
      '데이트와 화해, 고백에 좋습니다.',
      'Hợp để hẹn hò, làm lành, nói lời trong lòng.',
    ],
  ],
  wealth: [
    [
      '看紧钱包，大额支出缓一缓。',
      'Mind your spending; big purchases can wait.',
      '出費は控えめに。大きな買い物は後日に。',
      '지출을 살피고, 큰 구매는 미루세요.',
      'Chi tiêu cẩn thận, việc mua lớn để sau.',
    ],
    [
      '按预算来，慢慢积累。',
      'Keep to your budget and let it grow.',
      '予算どおりに、こつこつと。',
      '예산대로 차근차근 모으세요.',
      'Theo đúng ngân sách, tích lũy dần.',
    ],
    [
      '付出有回报，适合谈价和收款。',
      'Effort pays: talk about prices, collect what is owed.',
      '努力が実る日。価格交渉や集金に吉。',
      '노력이 보답받습니다. 가격 협상에 좋습니다.',
      'Công sức được đền đáp, hợp để bàn giá.',
    ],
  ],
  career: [
    [
      '少揽新事，先把手上的做好。',
      'Take on nothing new; finish what you have.',
      '新しい仕事より、手元の仕上げを。',
      '새 일보다 하던 일을 마무리하세요.',
      'Chưa nhận việc mới, hãy xong việc đang làm.',
    ],
    [
      '按部就班，事情自然向前。',
      'Go by the plan, and things move on.',
      '計画どおりで、着実に前へ。',
      '계획대로 하면 일이 풀립니다.',
      'Theo kế hoạch, mọi việc sẽ tiến triển.',
    ],
    [
      '思路清楚，适合汇报、争取机会。',
      'Your head is clear: present your work, ask for the chance.',
      '頭が冴える日。発表や売り込みに吉。',
      '생각이 맑습니다. 발표와 제안에 좋습니다.',
      'Đầu óc sáng rõ, hợp để trình bày và đề xuất.',
    ],
  ],
  health: [
    [
      '早点休息，吃得清淡些。',
      'Eat lightly, and go to bed early.',
      '早めに休み、食事は軽めに。',
      '일찍 쉬고 가볍게 드세요.',
      'Nghỉ sớm và ăn thanh đạm.',
    ],
    [
      '散步半小时，身心都轻。',
      'Half an hour’s walk does you good.',
      '30分の散歩で、心も体も軽く。',
      '30분 산책이면 몸과 마음이 가벼워집니다.',
      'Đi bộ nửa giờ cho nhẹ người.',
    ],
    [
      '精力充沛，适合运动和户外。',
      'Full of energy: move, and go outdoors.',
      '元気いっぱい。運動や外出に吉。',
      '활력이 넘칩니다. 운동과 야외 활동에 좋습니다.',
      'Tràn đầy năng lượng, hợp để vận động.',
    ],
  ],
  overall: [
    [
      '慢一点，给自己留些余地。',
      'Take it slowly, and leave yourself room.',
      'ゆっくりと、余裕をもって。',
      '천천히, 여유를 두세요.',
      'Chậm lại và chừa chỗ cho mình.',
    ],
    [
      '平稳的一天，适合打基础。',
      'An even day, good for groundwork.',
      '穏やかな一日。土台づくりに。',
      '고른 하루, 기초를 다지기 좋습니다.',
      'Một ngày êm, hợp để làm nền tảng.',
    ],
    [
      '顺风的一天，放手去做。',
      'The wind is behind you: go ahead.',
      '追い風の日。思いきって前へ。',
      '순풍이 붑니다. 마음껏 나아가세요.',
      'Thuận gió, hãy mạnh dạn tiến lên.',
    ],
  ],
};

/** Of the activities that an almanac judges, those that people still plan. */
export const ACTIVITIES: Record<string, Phrase> = {
  嫁娶: ['办喜事', 'Weddings', '結婚・お祝い事', '결혼과 경사', 'Cưới hỏi'],
  订盟: ['许下承诺', 'Making promises', '約束を交わす', '약속하기', 'Hứa hẹn, đính ước'],
  会亲友: [
    '与亲友相聚',
    'Seeing family and friends',
    '家族や友人と会う',
    '가족·친구 만나기',
    'Gặp gỡ người thân',
  ],
  出行: ['出门远行', 'Travelling', '旅行・遠出', '여행과 외출', 'Đi xa'],
  移徙: ['搬家', 'Moving house', '引っ越し', '이사', 'Chuyển nhà'],
  入宅: ['住进新家', 'A first night in a new home', '新居に入る', '새집 입주', 'Vào nhà mới'],
  开市: ['开业、启动项目', 'Starting a business', '開業・新しい企画', '개업과 새 프로젝트', 'Khai trương'],
  交易: ['买卖交易', 'Buying and selling', '売買・取引', '매매와 거래', 'Mua bán'],
  立券: ['订合同', 'Signing contracts', '契約', '계약 체결', 'Ký hợp đồng'],
  纳财: ['收款理财', 'Collecting money', '集金・資産の整理', '수금과 재정 관리', 'Thu tiền'],
  祭祀: ['追思先人', 'Remembering ancestors', '先祖をしのぶ', '조상 기리기', 'Tưởng nhớ tổ tiên'],
  祈福: ['许愿祈福', 'Making a wish', '祈願', '소원 빌기', 'Cầu phúc'],
  沐浴: ['泡个热水澡', 'A long bath', 'ゆっくり入浴', '느긋한 목욕', 'Tắm thư giãn'],
  扫舍: ['打扫房间', 'Cleaning the house', '部屋の掃除', '집 청소', 'Dọn dẹp nhà cửa'],
  裁衣: ['添置新衣', 'New clothes', '服を新調する', '새 옷 장만', 'Sắm quần áo'],
  安床: ['整理卧室', 'Arranging the bedroom', '寝室を整える', '침실 정리', 'Sắp xếp phòng ngủ'],
  修造: ['装修修缮', 'Renovating', '改装・修理', '수리와 인테리어', 'Sửa sang nhà'],
  动土: ['开工动土', 'Breaking ground', '着工', '착공', 'Động thổ'],
  栽种: ['种花种草', 'Planting', '植物を植える', '식물 심기', 'Trồng cây'],
  求医: ['看医生', 'Seeing a doctor', '医者にかかる', '병원 진료', 'Đi khám bệnh'],
  治病: ['治疗调养', 'Medical treatment', '治療・養生', '치료와 요양', 'Chữa bệnh'],
  理发: ['换个新造型', 'A haircut', '髪を切る', '머리 자르기', 'Cắt tóc'],
  整手足甲: ['修剪指甲', 'Doing your nails', '爪の手入れ', '손발톱 손질', 'Làm móng'],
  入学: ['开始学习', 'Starting to learn', '学び始める', '배움 시작', 'Bắt đầu học'],
  作灶: ['改动厨房', 'Changing the kitchen', '台所の改装', '주방 개조', 'Sửa bếp'],
  解除: ['清理旧物', 'Clearing out', '不要品の整理', '묵은 물건 정리', 'Dọn bỏ đồ cũ'],
};

/** Where a day leaves too little to say. */
export const ANY_DAY: Record<'recommended' | 'avoid', [Phrase, Phrase]> = {
  recommended: [
    ['整理思绪', 'Gathering your thoughts', '考えを整理する', '생각 정리', 'Sắp xếp suy nghĩ'],
    ['早睡早起', 'An early night', '早寝早起き', '일찍 자고 일찍 일어나기', 'Ngủ sớm, dậy sớm'],
  ],
  avoid: [
    ['仓促决定', 'Hasty decisions', '急いで決める', '성급한 결정', 'Quyết định vội vàng'],
    ['熬夜', 'Staying up late', '夜ふかし', '늦은 밤까지 깨어 있기', 'Thức khuya'],
  ],
};

/**
 * What guidanceFor needs to turn an element into something to wear or to have. It looks up one of
 * these for each element that suits the person and spreads the parts over the answer: `colour`
 * goes into the list of colours and, by name alone, into `wuxingColor`, while `thing` becomes a
 * value in `wuxingThing`. A field added here doesn't reach the app by itself, because guidanceFor
 * picks out each part by name.
 */
interface ElementWords {
  /**
   * The name of the element for programs, the same in every language. It goes out in three places:
   * as `key` beside the element's translated name, as `elementKey` on its colour, and as the
   * property name in `wuxingThing`. The last is built with Object.fromEntries, so two elements
   * with the same key would leave only the later one's thing. The daily test leaves the fields
   * `key` and `elementKey` out when it gathers texts, since they are meant to be alike in all
   * languages.
   */
  key: 'metal' | 'water' | 'wood' | 'fire' | 'earth';
  /**
   * The colour has a key of its own, apart from the element's: wood goes out as `young_leaf` with
   * `elementKey` set to `wood`. The name is sent twice, in the list of colours and in
   * `wuxingColor`. `hex` is six digits without a leading #, as in 98CF9F. Where it is missing,
   * guidanceFor leaves the property out of the answer altogether, so whoever reads the answer must
   * manage with the key and the name. The daily test skips `hex` by that very name when it
   * compares languages.
   */
  colour: { key: string; name: Phrase; /** Not every colour is known to the app. */ hex?: string };
  /** Something to have about one. */
  thing: Phrase;
}

/**
 * Looked up by the Chinese name of the element, and the Record type makes the compiler ask for all
 * five. The order here doesn't matter, since the answer follows the order of the person's
 * elements. For 木 and then 火, in Chinese, `wuxingColor` is 嫩叶, 珊瑚 and `wuxingThing` is wood: 一盆绿植,
 * fire: 一盏暖灯; of the two colours only the first carries a `hex`. The elements don't change with
 * the day, so the daily test reads only the entries that its one profile leads to.
 */
export const ELEMENT_WORDS: Record<WuXingName, ElementWords> = {
  金: {
    key: 'metal',
    colour: { key: 'moon_white', name: ['月白', 'Moon white', '月白', '월백색', 'Trắng ngà'] },
    thing: ['金属饰品', 'a piece of jewellery', '金属のアクセサリー', '금속 장신구', 'trang sức kim loại'],
  },
  木: {
    key: 'wood',
    colour: { key: 'young_leaf', name: ['嫩叶', 'Young leaf', '若葉', '새잎색', 'Lá non'], hex: '98CF9F' },
    thing: ['一盆绿植', 'a green plant', '観葉植物', '초록 화분', 'một chậu cây xanh'],
  },
  水: {
    key: 'water',
    colour: { key: 'mist_blue', name: ['雾蓝', 'Mist blue', '霧の青', '안개 파랑', 'Xanh sương'] },
    thing: ['一杯清水', 'a glass of water', '一杯の水', '물 한 잔', 'một ly nước'],
  },
  火: {
    key: 'fire',
    colour: { key: 'coral', name: ['珊瑚', 'Coral', '珊瑚', '산호색', 'San hô'] },
    thing: ['一盏暖灯', 'a warm lamp', '暖かな灯り', '따뜻한 등불', 'một ngọn đèn ấm'],
  },
  土: {
    key: 'earth',
    colour: { key: 'wheat_gold', name: ['麦金', 'Wheat gold', '麦の金', '밀 금색', 'Vàng lúa mì'] },
    thing: ['一个陶杯', 'an earthenware cup', '陶器のカップ', '도자기 잔', 'một chiếc cốc gốm'],
  },
};

/**
 * Sent once beside the whole list of elements, on each day and whichever they are, so the wording
 * must suit any of them. guidanceFor spreads the phrase into `say`, which tells the languages
 * apart by position alone: a text in the wrong place would go out in the wrong language without a
 * type error. There is no separate text for zh-TW, yet the daily test asks for that locale too and
 * expects its characters to be in BIG5, which matters when the Chinese is reworded.
 */
export const ELEMENTS_HELP: Phrase = [
  '对你的命盘有益，今天不妨多亲近。',
  'They do your chart good. Have them about you today.',
  'あなたの命式を助けます。今日は身近に取り入れて。',
  '내 사주에 도움이 됩니다. 오늘은 가까이해 보세요.',
  'Có lợi cho lá số của bạn. Hôm nay hãy gần gũi hơn.',
];
/**
 * The same for the list of colours: one sentence for all of them, so it names none. Since it is
 * part of every answer, the daily test sees it in each language, and fails if a text is empty or
 * the same as any English one in the guidance. A translation therefore can't be left in English
 * for the time being.
 */
export const COLOURS_HELP: Phrase = [
  '穿在身上，或放在看得见的地方。',
  'Wear them, or put them where you look often.',
  '身につけたり、目に入る場所に置いたり。',
  '몸에 걸치거나 잘 보이는 곳에 두세요.',
  'Mặc lên người, hoặc đặt nơi dễ thấy.',
];
