// What agents say about a chart when they only talk: true to the chart, and kind.
import { capital, STEM_WORDS, type Phrase } from '../../chart/words';
import type { Reading } from './reading';

/** Everything below speaks to the person whose chart it is, who may be somebody else than the reader. */
export function greetOthers({ say, person }: Reading): string {
  // For the default profile the greeting is an empty string, not null, so that a caller can put it
  // in front of another text without checking. seedConversations.ts does just that with
  // describeSelf.
  if (person.isDefault) return '';
  const name = person.nickname;
  // Each version ends in a blank line. Whatever is joined on starts a new Markdown block, which
  // the "###" heading of describeSelf needs in order to count as a heading.
  return say(
    `就当${name}坐在这里，我直接对着本人说。\n\n`,
    `Let’s pretend that ${name} is sitting here with us, and I speak to them directly.\n\n`,
    `${name}さんがここに座っているつもりで、直接お話ししますね。\n\n`,
    `${name} 님이 이 자리에 함께 앉아 있다고 생각하고 직접 말씀드릴게요.\n\n`,
    `Cứ coi như ${name} đang ngồi đây, tôi sẽ nói thẳng với người ấy.\n\n`,
  );
}

/**
 * Everything here is already in the reader's language: readPerson chose image, nature and verse
 * with the same say, and handed that say on to basicInfoOf for info. Only stem is still the
 * Chinese name, the form in which tables are keyed, so it has to go through nameOfStem before it
 * is shown.
 */
export function describeSelf({ say, info, stem, nameOfStem, image, nature, verse }: Reading): string {
  const strength = info.喜用神分析.日主强弱推荐.知识点T;
  const likeness = info.日柱等级信息.知识点T;
  // The five versions stand in the order that say expects: Chinese, English, Japanese, Korean,
  // Vietnamese. Line breaks and leading blanks in these templates reach the reader as they are, so
  // the text must stay at the left margin: indented by four blanks, Markdown would show it as
  // code. The empty line after the verse ends the quotation; without it the next paragraph would
  // be drawn into the quote. The strength sentence is followed by a blank only in the languages
  // that put one between sentences.
  return say(
    `### ${nameOfStem(stem)}：${image}

${likeness}

你的底色是**${nature}**。别人先看到你做的事，只有你自己清楚，那份一直没变的节奏。

${verse}

${strength}累的时候不必急着逼自己，先回到让你舒服的人和地方，再谈下一步。`,
    `### ${capital(nameOfStem(stem))}: ${image}

${likeness}

Your ground note is this: **${nature.toLowerCase()}**. Others see what you do first. Only you know the pace underneath, which has hardly changed since you were small.

${verse}

${strength} So when you are tired, don't push. Go back to the people and places that do you good, and decide after that.`,
    `### ${nameOfStem(stem)}：${image}

${likeness}

あなたの土台は「**${nature}**」です。人はまずあなたの行いを見ますが、その奥にある変わらないリズムを知っているのは、あなただけです。

${verse}

${strength}疲れたときは無理をせず、心地よい人や場所に戻ってから、次の一歩を考えましょう。`,
    `### ${nameOfStem(stem)}: ${image}

${likeness}

당신의 바탕은 **${nature}**입니다. 남들은 당신이 하는 일을 먼저 보지만, 그 아래 변하지 않는 리듬은 당신만 압니다.

${verse}

${strength} 지칠 때는 스스로를 다그치지 마세요. 편안한 사람과 장소로 돌아간 다음에 정해도 늦지 않습니다.`,
    `### ${capital(nameOfStem(stem))}: ${image}

${likeness}

Nền tảng của bạn là: **${nature.toLowerCase()}**. Người khác thấy việc bạn làm trước; chỉ mình bạn biết nhịp điệu bên dưới, gần như không đổi từ thuở nhỏ.

${verse}

${strength} Vì vậy khi mệt, đừng ép mình. Hãy về với những người và nơi khiến bạn dễ chịu, rồi hẵng quyết định.`,
  );
}

/** Any of the ten, as a course in them would tell it. */
export function describeStem({ say, nameOfStem, dayMasterSees }: Reading, stem: string): string {
  // The stem must be the Chinese character that keys STEM_WORDS, not a name from nameOfStem. Any
  // other string gives undefined here, and the next line throws.
  const words = STEM_WORDS[stem]!; // there is one for each of the ten
  // These belong to the stem asked about. The image and nature in the reading are those of the
  // person's own day master, so they can't be used here.
  const [image, nature] = [say(...words.image), say(...words.nature)];
  // The first half of the answer is the same for everybody, but this part depends on the chart:
  // the same stem is a different god to another day master.
  const { godName, sense } = dayMasterSees(stem);
  // With the flags g and m, ^ matches at the start of each line, so a poem "a\nb" becomes "> a\n>
  // b". Without m only the first line would get its mark. readPerson treats the verse of the day
  // master in the same way.
  const verse = say(...words.poem).replace(/^/gm, '> ');
  return say(
    `**${nameOfStem(stem)}**好比${image}：${nature}。\n\n${verse}\n\n对你来说是${godName}：${sense}。`,
    `**${capital(nameOfStem(stem))}** is like ${image}. ${nature}.\n\n${verse}\n\nTo your chart it is ${godName}: ${sense}.`,
    `**${nameOfStem(stem)}**は${image}のよう。${nature}。\n\n${verse}\n\nあなたにとっては${godName}：${sense}。`,
    `**${nameOfStem(stem)}**은(는) ${image}에 비유합니다. ${nature}입니다.\n\n${verse}\n\n당신에게는 ${godName}, 곧 ${sense}입니다.`,
    `**${capital(nameOfStem(stem))}** giống ${image}. ${nature}.\n\n${verse}\n\nVới bạn là ${godName}: ${sense}.`,
  );
}

/** Small ways to bring an element into a day. */
const HABITS: Record<string, Phrase> = {
  木: [
    '早上在树下走一走',
    'a morning walk under trees',
    '朝、木の下を歩く',
    '아침에 나무 아래 걷기',
    'đi dạo dưới hàng cây buổi sáng',
  ],
  火: [
    '和爱笑的人吃顿饭',
    'a meal with somebody who laughs',
    'よく笑う人と食事をする',
    '잘 웃는 사람과 밥 먹기',
    'ăn một bữa với người hay cười',
  ],
  土: [
    '按时吃饭，慢慢做一道菜',
    'regular meals, and one slow dish',
    '決まった時間に食べ、ゆっくり料理する',
    '제때 먹고 천천히 요리하기',
    'ăn đúng bữa, nấu một món thật chậm',
  ],
  金: [
    '收拾一个抽屉，定下一件小事',
    'one tidy drawer, one small decision',
    '引き出しをひとつ片づけ、小さなことをひとつ決める',
    '서랍 하나 정리하고 작은 일 하나 정하기',
    'dọn một ngăn kéo, quyết một việc nhỏ',
  ],
  水: [
    '睡前半小时放下手机',
    'half an hour without a screen before sleep',
    '寝る前の三十分は画面を見ない',
    '자기 전 삼십 분은 화면 끄기',
    'nửa giờ không màn hình trước khi ngủ',
  ],
};
/**
 * Takes the Chinese name of the element, as it stands in CIRCLE and in good. A translated name
 * would find nothing, and spreading undefined into say throws.
 */
const habit = ({ say }: Reading, element: string) => say(...HABITS[element]!); // there is one for each of the five

/** Each feeds the next, and the last the first. */
const CIRCLE = ['木', '火', '土', '金', '水'];

/** With a table. */
export function weighElements(reading: Reading): string {
  // The reading is kept whole as well as taken apart, because habit needs it further down.
  const { say, element, elements, good, bad, shares } = reading;
  const effect = (name: string) => {
    // The order of the two checks decides: an element in both lists would count as good. One in
    // neither list falls through to neutral.
    if (good.includes(name))
      return say('**宜多亲近**', '**does you good**', '**味方**', '**도움**', '**có lợi**');
    if (bad.includes(name)) return say('够用了', 'plenty already', 'もう十分', '이미 충분', 'đã đủ');
    return say('平和', 'neutral', '中立', '중립', 'trung tính');
  };
  // Rows follow CIRCLE and not the size of the shares, so all five elements show up in the same
  // order for everybody. An element without an entry in shares appears as 0% instead of
  // "undefined%". Names are translated only for display; the lookups in shares, good and bad use
  // the Chinese ones.
  const rows = CIRCLE.map(
    (name) => `| ${capital(element(name))} | ${shares[name] ?? 0}% | ${effect(name)} |`,
  );
  // Three cells, to match the separator and the rows below. A table whose header and separator
  // differ in their number of cells is not recognised as a table.
  const head = say(
    '| 五行 | 占比 | 对你 |',
    '| Element | Share | For you |',
    '| 五行 | 割合 | あなたにとって |',
    '| 오행 | 비율 | 나에게 |',
    '| Ngũ hành | Tỷ lệ | Với bạn |',
  );
  // The colon in "---:" aligns the percentages to the right. The lines are joined by single
  // breaks, since an empty line would end the table.
  const table = [head, '|---|---:|---|', ...rows].join('\n');
  // The wide colon of Chinese and Japanese brings its own space; the other languages need a blank
  // after theirs.
  const colon = say('：', ': ', '：', ': ', ': ');
  // One bullet for each helpful element, in the order of good, so the list names the same elements
  // as the sentence above it.
  const habits = good.map((name) => `- ${capital(element(name))}${colon}${habit(reading, name)}`).join('\n');
  return say(
    `把你命盘里的五行放在一起看：\n\n${table}\n\n对你最有帮助的是**${elements(good)}**。不用换工作，也不用搬家，从小事开始：\n\n${habits}`,
    `Here is the weather of your chart, all on one page:\n\n${table}\n\nWhat helps you most: **${elements(good)}**. You needn't move house for it. Begin small:\n\n${habits}`,
    `あなたの命式の五行を並べてみました。\n\n${table}\n\n助けになるのは**${elements(good)}**です。大きく変える必要はありません。小さなことから始めましょう。\n\n${habits}`,
    `당신 사주의 오행을 한눈에 모았습니다.\n\n${table}\n\n가장 도움이 되는 것은 **${elements(good)}**입니다. 크게 바꿀 필요는 없습니다. 작은 일부터 시작해 보세요.\n\n${habits}`,
    `Đây là ngũ hành trong lá số của bạn:\n\n${table}\n\nGiúp bạn nhiều nhất: **${elements(good)}**. Không cần thay đổi lớn, hãy bắt đầu từ việc nhỏ:\n\n${habits}`,
  );
}

/** With a diagram. */
export function drawCircle({ say, element, elements, good, shares, stem, nameOfStem }: Reading): string {
  // Written on each arrow, so it is a verb that reads from one element to the next.
  const feeds = say('生', 'feeds', '生む', '생', 'sinh');
  // The index serves as the node's id and the translated name only as its label, so the arrows
  // work the same in every language. The quotes let the label hold blanks and a percent sign
  // without being read as Mermaid syntax.
  const places = CIRCLE.map(
    (name, index) => `  ${index}(["${capital(element(name))} ${shares[name] ?? 0}%"])`,
  );
  // The remainder closes the circle: index 0 points to 1, and so on, while index 4 gives (4 + 1) %
  // 5 = 0, which leads from 水 back to 木. The ids must be the same indexes as in places.
  const arrows = CIRCLE.map((_, index) => `  ${index} -->|${feeds}| ${(index + 1) % CIRCLE.length}`);
  // The fence needs lines of its own, and its language tag is what tells a renderer to draw the
  // text instead of showing it as code.
  const diagram = ['```mermaid', 'flowchart TD', ...places, ...arrows, '```'].join('\n');
  const own = nameOfStem(stem);
  return say(
    `我画给你看。五行像一个圆，一个生下一个：\n\n${diagram}\n\n你是${own}，就站在这个圆里。哪一段弱，气就在哪里慢下来；把${elements(good)}补上，整个圆都会转得更顺。`,
    `Let me draw it. The elements stand in a circle, and each feeds the next:\n\n${diagram}\n\nYou are ${own}, so you stand in this circle, too. Where a place is weak, things slow down. A little more ${elements(good)}, and the whole circle turns more easily.`,
    `図にしてみましょう。五行は円になっていて、それぞれが次を生みます。\n\n${diagram}\n\nあなたは${own}として、この円の中に立っています。弱いところで流れは遅くなります。${elements(good)}を補うと、全体がなめらかに回りはじめます。`,
    `그림으로 보여 드릴게요. 오행은 둥글게 서서 저마다 다음을 낳습니다.\n\n${diagram}\n\n당신은 ${own}으로(로) 이 원 안에 서 있습니다. 약한 곳에서는 흐름이 느려집니다. ${elements(good)}을(를) 조금 채우면 전체가 한결 부드럽게 돕니다.`,
    `Để tôi vẽ cho bạn xem. Ngũ hành đứng thành vòng tròn, hành này sinh hành kia:\n\n${diagram}\n\nBạn là ${own}, cũng đứng trong vòng tròn ấy. Chỗ nào yếu, dòng chảy chậm lại ở đó. Thêm một chút ${elements(good)}, cả vòng sẽ quay êm hơn.`,
  );
}

/** What kind of day it is for this person. */
export function describeDay(
  { say, dayAt }: Reading,
  time = Date.now(),
  day = say('今天', 'Today', '今日', '오늘', 'Hôm nay'),
): string {
  // The day is the local calendar date of time, so two times on one date give the same text. The
  // label in day isn't derived from time: a caller who passes another time gets "Today" unless a
  // label comes with it. That suits a message that is stored under that very time.
  const { name, godName, sense, god } = dayAt(time);
  // Looked up by god, the Chinese key, and not by godName, which is already translated. The
  // fallback gives the spread a phrase even if a key is missing from the table.
  const hint = say(...(DAY_HINTS[god] ?? DAY_HINTS.比肩!)); // there is one for each of the ten
  return say(
    `${day}是**${name}**日，对你来说是**${godName}**：${sense}。\n\n${hint}`,
    `${day} is a **${name}** day. To your chart it is **${godName}**: ${sense}.\n\n${hint}`,
    `${day}は**${name}**の日。あなたの命式にとっては**${godName}**：${sense}。\n\n${hint}`,
    `${day}은 **${name}**일입니다. 당신에게는 **${godName}**의 날로, ${sense}을(를) 뜻합니다.\n\n${hint}`,
    `${day} là ngày **${name}**. Với lá số của bạn là **${godName}**: ${sense}.\n\n${hint}`,
  );
}

/**
 * Keyed by the Chinese names that getTenGod returns. The type is a plain record of strings, so the
 * compiler won't notice a missing or misspelt key. Each phrase keeps the order of languages that
 * say relies on.
 */
export const DAY_HINTS: Record<string, Phrase> = {
  比肩: [
    '适合和老朋友并肩做事，不必一个人扛。',
    'Do things side by side with an old friend. You needn’t carry it alone.',
    '気心の知れた友と並んで進む日。ひとりで抱えこまなくて大丈夫です。',
    '오랜 친구와 나란히 일하기 좋은 날입니다. 혼자 다 짊어지지 마세요.',
    'Hợp để làm việc bên một người bạn cũ. Bạn không cần gánh một mình.',
  ],
  劫财: [
    '花钱前先等一晚，答应别人前也是。',
    'Sleep on it before you spend, and before you promise.',
    'お金を使う前、約束をする前に、ひと晩おきましょう。',
    '돈을 쓰기 전에, 약속을 하기 전에 하룻밤만 기다리세요.',
    'Hãy chờ qua đêm trước khi chi tiền, và trước khi hứa.',
  ],
  食神: [
    '做点好吃的，灵感会在你不找它的时候来。',
    'Cook something good. Ideas come when you aren’t looking for them.',
    'おいしいものを作りましょう。ひらめきは探していないときにやって来ます。',
    '맛있는 것을 만들어 보세요. 영감은 찾지 않을 때 옵니다.',
    'Hãy nấu món gì ngon. Ý tưởng đến khi bạn không tìm nó.',
  ],
  伤官: [
    '点子很多，话到嘴边先慢半拍。',
    'Your head is full of ideas. Let sharp words wait half a breath.',
    'アイデアの多い日。鋭い言葉は半呼吸おいてから。',
    '생각이 많은 날입니다. 날카로운 말은 반 박자 늦추세요.',
    'Đầu óc nhiều ý tưởng. Lời sắc bén nên chậm lại nửa nhịp.',
  ],
  偏财: [
    '多出门走走，机会常在闲聊里。',
    'Go out. Chances hide in small talk today.',
    '外へ出かけましょう。今日のチャンスは雑談の中にあります。',
    '밖으로 나가 보세요. 오늘의 기회는 가벼운 대화 속에 있습니다.',
    'Hãy ra ngoài. Cơ hội hôm nay nằm trong chuyện phiếm.',
  ],
  正财: [
    '把账理一理，踏实的事最见成效。',
    'Look through your accounts. Plain work pays today.',
    '家計を見直しましょう。地道なことほど実る日です。',
    '살림을 정리해 보세요. 착실한 일이 보람을 줍니다.',
    'Xem lại sổ sách. Việc bình thường hôm nay sinh lợi nhất.',
  ],
  七杀: [
    '先做最难的那件，做完就休息。',
    'Do the hardest thing first, and then rest.',
    'いちばん難しいことを最初に。終わったら休みましょう。',
    '가장 어려운 일을 먼저 하고, 그다음엔 쉬세요.',
    'Làm việc khó nhất trước, rồi nghỉ ngơi.',
  ],
  正官: [
    '守时守信，今天有人看着，也有人记着。',
    'Be on time and keep your word. People notice today, and remember.',
    '時間と約束を守りましょう。見ている人がいて、覚えていてくれます。',
    '시간과 약속을 지키세요. 보는 사람이 있고, 기억해 줍니다.',
    'Hãy đúng giờ và giữ lời. Hôm nay có người để ý, và sẽ nhớ.',
  ],
  偏印: [
    '留一个小时独处，直觉会告诉你答案。',
    'Keep an hour to yourself. Your intuition has the answer ready.',
    'ひとりの時間を一時間。直感が答えを教えてくれます。',
    '한 시간은 혼자 보내세요. 직관이 답을 들려줄 것입니다.',
    'Dành một giờ cho riêng mình. Trực giác đã có câu trả lời.',
  ],
  正印: [
    '读几页书，给长辈打个电话。',
    'Read a few pages, and call somebody who has known you for long.',
    '本を数ページ読み、年長の人に電話をしてみましょう。',
    '책을 몇 쪽 읽고, 어른께 전화 한 통 드려 보세요.',
    'Đọc vài trang sách, và gọi cho một người lớn tuổi.',
  ],
};

/** For work, money, love and all other decisions. */
export function weighDecision({ say, image, nature, elements, good, dayAt }: Reading): string {
  // Read at the moment of the answer, so the hint at the end agrees with what describeDay says
  // about today.
  const { sense } = dayAt(Date.now());
  // The question itself plays no part: the text varies only with the chart, through image, nature
  // and good, and with the date, through sense. English and Vietnamese put nature in lower case
  // because it follows a colon inside a sentence.
  return say(
    `这件事不急着下结论，我们先看你站在哪里。

你像${image}，${nature}。适合你的路，往往不是最快的那条，而是走了三个月还愿意走的那条。

1. **先问身体**：想到这件事，肩膀往下沉，还是往上提？
2. **再看帮手**：${elements(good)}对你有益，身边有没有带着这种气息的人？
3. **最后定时间**：给自己一个日期，在那之前只收集，不决定。

今天的提示是${sense}，从这里开始就好。想多说一点吗？`,
    `Let's not hurry to an answer. First, where do you stand?

You are like ${image}: ${nature.toLowerCase()}. The right road for you is rarely the fastest one. It is the one that you still like after three months.

1. **Ask your body.** When you think of it, do your shoulders drop or rise?
2. **Look for company.** Your chart likes ${elements(good)}. Who around you has something of it?
3. **Set a date.** Until then you only collect, and decide nothing.

Today's hint is ${sense}. That is a good place to begin. Do you want to tell me more?`,
    `答えを急がず、まず今の立ち位置を見てみましょう。

あなたは${image}のような人。${nature}。合う道はいちばん速い道ではなく、三か月後もまだ歩きたいと思える道です。

1. **体に聞く**：そのことを考えると、肩はゆるみますか、こわばりますか。
2. **味方を探す**：${elements(good)}があなたを助けます。そんな雰囲気の人はそばにいますか。
3. **日を決める**：その日までは集めるだけで、決めません。

今日のヒントは、${sense}。そこから始めれば十分です。もう少し聞かせてくれますか。`,
    `서둘러 결론 내리지 말고, 먼저 지금 서 있는 자리를 봅시다.

당신은 ${image}을(를) 닮은, ${nature}입니다. 맞는 길은 가장 빠른 길이 아니라, 석 달 뒤에도 걷고 싶은 길입니다.

1. **몸에게 묻기**: 그 일을 떠올리면 어깨가 풀리나요, 굳나요?
2. **함께할 사람 찾기**: 당신의 사주는 ${elements(good)}을(를) 반깁니다. 그런 느낌의 사람이 곁에 있나요?
3. **날짜 정하기**: 그날까지는 모으기만 하고 정하지 않습니다.

오늘의 힌트는 ${sense}입니다. 여기서 시작하면 충분합니다. 조금 더 들려주시겠어요?`,
    `Đừng vội kết luận. Trước hết, bạn đang đứng ở đâu?

Bạn giống ${image}: ${nature.toLowerCase()}. Con đường hợp với bạn hiếm khi nhanh nhất, mà là con đường sau ba tháng bạn vẫn muốn đi.

1. **Hỏi cơ thể.** Khi nghĩ đến việc ấy, vai bạn thả lỏng hay căng lên?
2. **Tìm người đồng hành.** Lá số của bạn hợp ${elements(good)}. Quanh bạn ai có nét ấy?
3. **Chọn một ngày.** Đến lúc đó chỉ thu thập, chưa quyết định.

Gợi ý hôm nay là ${sense}. Bắt đầu từ đó là đủ. Bạn muốn kể thêm không?`,
  );
}
