import { blockPalace, fence, FIRE_SUN, palaceList, tablePalace } from './yearCharts';

/** Each paragraph by its key: its title and its text. Every language has the same ones. */
export const en = {
  PERSONALITY: {
    self: [
      'The Character That Is You',
      `Eight characters stand for the hour you were born in. Seven of them are weather, ground, family and company. **One is you**: the stem above the day.

It doesn't say what you do. It says what you return to when nobody wants anything from you: the pace you fall into on a free Sunday, the tone of the voice in your head, the kind of tiredness that a night's sleep repairs.

> A pine in the valley and a pine on the ridge are the same tree. They have only met different winds.

So read what follows as a portrait, not as a verdict. You will know the face. The expression is yours to change.`,
    ],
    gift: [
      'What People Come to You For',
      `Ask three friends when they think of calling you, and you will hear one answer in three versions. In a chart, this is where two characters feed each other: something that costs other people effort and hardly costs you any.

You are standing on your gift when

- **time changes its length**, and an hour is over in ten minutes;
- **you see what is missing** before you see what is there;
- **praise surprises you**, because it didn't feel like work.

The trap of a gift is that it comes so easily that you give it away. Let people know what it is worth, and begin with yourself.`,
    ],
    shadow: [
      'The Same Coin, Turned Over',
      `Nobody has a weakness that isn't a strength at the wrong hour. Patience kept too long becomes silence. Courage without sleep becomes a quarrel.

| When you notice | It is usually | What helps |
|---|---|---|
| You explain things twice | Care that has turned into worry | Ask one question, then wait |
| You rewrite a plan at night | Clear sight without rest | Decide after breakfast |
| You say "it's fine" quickly | Kindness that skips you | Say the second sentence, too |

None of this needs to be cured. It wants to be noticed a little earlier each time.`,
    ],
    rest: [
      'Where Your Strength Comes Back',
      `Each of the five elements has its own way to rest. Wood walks. Fire talks with somebody who laughs at the right place. Earth cooks something slow. Metal tidies one drawer and feels that the world has edges again. Water wants to be alone, near a window.

Look up the element that your chart is short of, and **borrow its way of resting** for a week. It will feel like somebody else's holiday at first. By the fourth day, it feels like air.`,
    ],
  },
  LIFE: {
    roots: [
      'Roots: The Year Pillar',
      `The first pillar belongs to the years before you chose anything. It holds the house you grew up in, the people whose sayings you still use, and the first idea you had of what is normal.

What stands there isn't a debt, and it isn't an excuse. It is soil. Some of it you will spend years improving; some of it carries you on days when nothing else does. **Both are true of nearly everybody**, and it's a relief to stop deciding between them.`,
    ],
    branches: [
      'Branches: The Month Pillar',
      `The month is the season you were born into, and the strongest voice in the chart. It sets the temperature for all the others. From your late teens to your early thirties, it speaks loudest: first work, first colleagues, the first time that effort and result stood in a clear relation.

People born into a warm season tend to begin early and learn to finish. Those born into a cold one begin late and rarely stop. Neither is ahead. They only read different clocks.

> If you feel behind, ask first: behind whose season?`,
    ],
    trunk: [
      'Trunk: The Day Pillar',
      `Here the chart comes home. The upper character is you, the lower one is the place that you live in when the door is closed: your partner, your closest friend, or the company you are to yourself.

When the two agree, you seem calm even in busy years. When they pull in different directions, life becomes interesting, and you need more words than others to feel understood. **Use them.** People who say early what they need are rarely called difficult. It's the ones who say it late.`,
    ],
    fruit: [
      'Fruit: The Hour Pillar',
      `The last pillar is about what outlives an afternoon: children, students, a craft, a garden, a book with your notes in it. It comes into its own after fifty, yet it hands out small previews all along.

You can tell them by their odd persistence. An interest that has returned three times, although nobody ever paid you for it, is no hobby. It is a letter from later.`,
    ],
    bends: [
      'The Bends in the River',
      `Every ten years, another pair of characters walks beside your chart. The year before the change often feels strangely flat, like a theatre between two scenes. Nothing is wrong. The stage is being rebuilt.

1. **Two years before:** finish what is nearly done. Half-finished things travel badly.
2. **In the year itself:** decide little, notice much.
3. **In the year after:** say yes to the invitation that makes you slightly nervous.

You'll find the dates of your own changes under the luck years.`,
    ],
    curve: [
      'A Life Climbs Twice',
      `Taken together, the pillars draw a line that many people recognise only when they look back: one climb on borrowed strength, a quiet stretch in the middle, and a second climb on one's own.

${fence(
  `xychart-beta
    title "Strength over the years"
    x-axis [10, 20, 30, 40, 50, 60, 70]
    y-axis "Strength" 0 --> 100
    line [38, 56, 71, 60, 74, 86, 80]`,
  'mermaid',
)}

The dip isn't a failure. It's the place where you put down what was never yours to carry. Your own ten-year cycles move it a little to the left or to the right; nobody's chart is without it.`,
    ],
  },
  CAREER: {
    manner: [
      'How You Work When It Works',
      `There is a version of you at work that colleagues remember for years. It shows up when three things come together: a problem with a face to it, enough quiet to think, and somebody who tells you honestly whether it helped.

Take one of them away, and you still deliver. Take two away, and you begin to **manage your energy instead of your work**. That's the moment to change something small and near, long before you think of changing everything.`,
    ],
    ground: [
      'Ground That Suits You',
      `Titles matter less in a chart than the kind of ground under them.

- **Growing ground:** young teams, new fields, first versions. Good for charts that hold much wood and fire.
- **Settled ground:** institutions, craft, care, land. Earth and metal do their best work here.
- **Moving ground:** trade, language, travel, research. Water gets bored anywhere else.

Most people need two of the three: one to live on and one to wake up for. They don't have to be the same job.`,
    ],
    forces: [
      'Five Forces at Your Desk',
      `The ten gods come in five pairs, and each pair is a force that you know from any working day.

${fence(
  `radar-beta
  axis peers["Allies"], output["Ideas"], wealth["Results"], power["Order"], resource["Learning"]
  curve you["You"]{3, 5, 4, 2, 4}
  max 5`,
  'mermaid',
)}

The long corner is what you bring without being asked. The short one isn't a flaw to work on every evening. It's **the kind of person to sit next to**. Whoever has your short corner as their long one will find you just as useful.`,
    ],
    timing: [
      'When to Knock',
      `Good timing is rarely about courage. It's about whose season it is.

Ask for more when your ideas have just become visible, not when you are tired of being unseen. Change places when you have learned the last thing that your desk could teach you. And if a door stays shut after three polite knocks, look at the wall beside it: in many charts, the way in was a window.`,
    ],
  },
  LOVE: {
    language: [
      'How You Say It Without Saying It',
      `You have a dialect of love, and it was there before your first heartbreak. Some people bring soup. Some remember the name of your difficult colleague. Some argue with you, because they take you seriously enough to disagree.

**Most hurt between kind people is a matter of translation.** Tell those you love which of your small deeds is the large one. They can't look it up.`,
    ],
    mirror: [
      'Who Feels Like Home',
      `Under the character that is you lies the palace of the partner. It doesn't describe a face or a profession. It describes a climate: with whom your shoulders come down.

- Somebody who **gives you your element** makes you brave, and sometimes lazy.
- Somebody who **takes from it** makes you generous, and sometimes tired.
- Somebody who **has the same** understands at once, and sometimes too quickly.

There is no wrong one among them. There is only the question which price you pay gladly.`,
    ],
    quarrel: [
      'The Quarrel That Keeps Coming Back',
      `Every couple has one quarrel in many costumes. It's never about the dishes. One of you asks, "Am I important?", and the other, "Am I free?", and both would answer each other with yes.

> Try this once: each says the other's side until the other one nods. Only then, your own.

Charts that clash can live together wonderfully. They just can't do it in silence.`,
    ],
    weather: [
      'Keeping It Warm',
      `Great gestures are fire: bright and soon over. What lasts is earth, the same small kindness at the same time of day. Coffee that is already there. A hand on the shoulder in passing. One evening a week that no one may book.

If you are on your own, the same holds. **Build the evening first.** Love finds its way more easily into a life that has a chair for it.`,
    ],
  },
  WEALTH: {
    nature: [
      'What Money Is in Your Chart',
      `In the old language, wealth is "what I can master". Not what lies in the account, but what answers when you take hold of it: a skill, a customer's trust, a field, a free afternoon.

That's why two people with the same income can live in different countries. One of them owns things. The other can **do** things. Your chart speaks about the second kind, and the first follows it at a distance of some years.`,
    ],
    streams: [
      'Two Streams',
      `There is steady wealth and there is wealth that comes around the corner.

| | Steady | Around the corner |
|---|---|---|
| Comes from | Work, patience, a good name | People, ideas, a lucky question |
| Likes | Calendars | Open doors |
| Leaves when | You are bored with it | You count on it |

Live on the first, and play with the second. Most money sorrows begin when the two change places.`,
    ],
    leak: [
      'Where It Drips',
      `Nobody loses much money on coffee. It goes with three quiet sentences: *"I'll look at that contract later." "They're friends, we don't need it in writing." "I deserve it after this week."*

Choose the one that sounds like you, and close that tap only. **One closed tap is worth ten resolutions.**`,
    ],
    harvest: [
      'Sowing Order',
      `1. First, three months of calm: money that has no other task than to let you sleep.
2. Then a tool: something that makes your best skill faster, or better known.
3. Then the slow things, which you don't look at every day.
4. And a small part for joy, booked in advance, so that it needs no excuse.

This is general wisdom and no financial advice. But it has outlived a good many clever plans.`,
    ],
  },
  YEAR2026: {
    year: [
      'A Year With the Sun Inside',
      `${FIRE_SUN}

2026 is a year of <span style="color:#df4848; font-weight:600">fire above and fire below</span>: <span style="font-size:1.1em">丙午</span>, the Fire Horse. It begins with the start of spring on 4 February. What was discussed for years is suddenly done, often within a week.

Such a year rewards those who **show their work** and tires those who hold everything together alone. Its best gift is clarity. Its only real danger is haste.`,
    ],
    stars: [
      'Where the Nine Stars Stand',
      `Each year, nine stars move through the nine palaces of a house, a town, a life. South is at the top, as on all old Chinese maps.

${blockPalace(
  [
    ['SE', 'Joy', 'Celebrate'],
    ['S', 'Unrest', 'Keep still'],
    ['SW', 'Rivalry', 'Lock up'],
    ['E', 'Wealth', 'Build'],
    ['Centre', 'Wisdom', 'Listen'],
    ['W', 'Dispute', 'Be brief'],
    ['NE', 'Study', 'Write'],
    ['N', 'Support', 'Ask'],
    ['NW', 'Fatigue', 'Rest'],
  ],
  { good: '+', calm: '=', care: '!' },
)}

Give the bright corners a lamp, a plant, a place to sit. Leave the restless ones in peace: no drilling in the south this year.`,
    ],
    corners: [
      'Four Corners to Look After',
      palaceList([
        {
          place: 3,
          name: 'East',
          star: 'Eight White',
          color: '#a17041',
          text: 'The star of patient wealth. Put your desk here, or at least the papers that you would like to see grow.',
        },
        {
          place: 0,
          name: 'Southeast',
          star: 'Nine Purple',
          color: '#df4848',
          text: 'Good news comes in by this door. Invite people, hang up a picture, say thank you in writing.',
        },
        {
          place: 1,
          name: 'South',
          star: 'Five Yellow',
          color: '#a17041',
          text: 'The Horse and the most restless star share one room. Keep it quiet and put off the renovation.',
        },
        {
          place: 8,
          name: 'Northwest',
          star: 'Two Black',
          color: '#333333',
          text: 'Here the year gets tired. If your bed stands in this corner, go to it half an hour earlier.',
        },
      ]),
    ],
    fields: [
      'Nine Fields of One Life',
      `The same square, read from within. Take one field a month, and let the other eight be good enough.

${tablePalace([
  ['Feb', 'Means', 'Sort'],
  ['Mar', 'Name', 'Show'],
  ['Apr', 'Love', 'Ask'],
  ['May', 'Family', 'Visit'],
  ['Jun', 'Health', 'Sleep'],
  ['Jul', 'Children', 'Play'],
  ['Aug', 'Learning', 'Read'],
  ['Sep', 'Work', 'Finish'],
  ['Oct', 'Friends', 'Call'],
])}`,
    ],
    strength: [
      'Where the Strength Goes',
      `Fire spends. If you don't decide on what, <span style="background:#FFF2DF; color:#95703A">the loudest thing of the day</span> will. This is how a good week of this year is made up:

${fence(`pie
    title A good week in 2026
    "Work that shows" : 35
    "People" : 25
    "Sleep and silence" : 25
    "Something new" : 15`)}

The quarter for sleep and silence isn't what is left over. **It's what pays for the rest.**`,
    ],
    seasons: [
      'Season by Season',
      `<table><thead><tr><th>Season</th><th>Weather</th><th>Do</th></tr></thead><tbody><tr><td><span class="text-wuxing-mu">Spring</span></td><td>Quick and bright</td><td>Begin one thing, not four</td></tr><tr><td><span class="text-wuxing-huo">Summer</span></td><td>The peak; tempers, too</td><td>Show it, then go for a swim</td></tr><tr><td><span class="text-wuxing-jin">Autumn</span></td><td>Cool and exact</td><td>Settle accounts and quarrels</td></tr><tr><td><span class="text-wuxing-shui">Winter</span></td><td>Deep, at last</td><td>Keep what glowed, let go of the smoke</td></tr></tbody></table>

Whatever you take from these pages, take it lightly. A chart is a map, and you are the one who walks.`,
    ],
  },
} as const;
