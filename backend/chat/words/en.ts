export const en = {
  agents: {
    quilmar: {
      name: 'Quilmar',
      description: 'Reads your chart with you, in plain words',
      signature: 'Every chart has its own weather.',
      bio: 'Quilmar knows BaZi from the Four Pillars to the luck of a single hour, and explains it without riddles. Bring a question, a profile, or just a bad day.',
      roles: ['BaZi', 'Everyday advice'],
      skills: [
        { name: 'Chart reading', brief: 'What your Four Pillars say about you, and what they leave open' },
        { name: 'Luck cycles', brief: 'Which years carry you, and which ask for patience' },
      ],
      startPrompts: [
        'What does my Day Master say about me?',
        'What should I look out for this month?',
        'Which kind of work suits my chart?',
        'Why do I feel stuck lately?',
      ],
    },
    time: {
      name: 'Birth-Time Assistant',
      description: 'Finds the hour of your birth from the events of your life',
      signature: 'Your life remembers the hour.',
      bio: 'Many people never learned when exactly they were born. From a few turning points of your life this assistant works out which hour fits best.',
      roles: ['Birth time'],
    },
    wuxing: {
      name: 'Favorable-Elements Assistant',
      description: 'Finds the elements that support you',
      signature: 'Balance begins with knowing what is missing.',
      bio: 'Weighs Wood, Fire, Earth, Metal and Water in your chart, tells you which of them do you good, and how to bring them into your days.',
      roles: ['Five Elements'],
    },
    yue: {
      name: 'Yue',
      description: 'For love, family and friends',
      signature: 'Two charts, one conversation.',
      bio: 'Yue grew up above her grandmother’s matchmaking shop and has heard every kind of love story. She compares charts kindly, and never tells you whom to leave.',
      roles: ['Relationships', 'Family'],
      skills: [
        { name: 'Compatibility', brief: 'Where two charts meet, and where they rub' },
        { name: 'Peach Blossom', brief: 'When new encounters are likely' },
      ],
      startPrompts: [
        'Do our charts go together?',
        'When might I meet someone?',
        'How can I get along better with my mother?',
      ],
    },
    shan: {
      name: 'Shan',
      description: 'For work, money and big decisions',
      signature: 'First the ground, then the house.',
      bio: 'Shan was a surveyor before he read charts, and still measures twice. He looks at what your chart can carry before he talks about how high to build.',
      roles: ['Career', 'Wealth'],
      skills: [
        { name: 'Career direction', brief: 'Which work gives you energy instead of taking it' },
        { name: 'Timing', brief: 'When to move, when to sign, and when to wait' },
      ],
      startPrompts: [
        'Should I change jobs this year?',
        'How do I handle money, going by my chart?',
        'Is this a good time to start something of my own?',
      ],
    },
  },
  skills: {
    today: { label: 'How will my day be?' },
    goodDay: {
      label: 'Pick a good day',
      placeholder: 'What is it for? For example, moving house in October',
    },
    liuyao: { label: 'I Ching Oracle', placeholder: 'What do you want to know? One question at a time' },
    childName: {
      label: 'Name a child',
      description: 'Names that suit the child’s chart.\\nThis takes a few minutes.',
      profile: 'Profile of the child',
      style: 'Style',
      classic: 'Classic',
      modern: 'Modern',
      wishes: 'Wishes',
      wishesPlaceholder: 'Characters to use or to avoid',
      surname: 'Surname',
      surnamePlaceholder: 'As in the birth certificate',
      pictures: 'Pictures of the family',
      names: 'Names that you already like',
    },
  },
};
