import type { Words } from '.';

export const zh: Words = {
  agents: {
    quilmar: {
      name: '岚衡',
      description: '用大白话陪你读懂命盘',
      signature: '每张命盘，都有自己的天气。',
      bio: '从四柱到一个时辰的运势，岚衡都能讲明白，不打哑谜。带上一个问题、一份档案，或者只是不太顺的一天，都可以来聊。',
      roles: ['八字', '日常建议'],
      skills: [
        { name: '命盘解读', brief: '四柱说了你什么，又给你留了哪些余地' },
        { name: '运势周期', brief: '哪些年顺势而上，哪些年需要耐心' },
      ],
      startPrompts: [
        '我的日主说明了什么？',
        '这个月我要留意什么？',
        '什么样的工作适合我的命盘？',
        '为什么最近总觉得卡住了？',
      ],
    },
    time: {
      name: '出生时间助手',
      description: '从人生经历推算你的出生时间',
      signature: '你的人生，记得那个时辰。',
      bio: '很多人并不知道自己确切的出生时间。说说人生中的几个转折，助手会推算出最吻合的时辰。',
      roles: ['出生时间'],
    },
    wuxing: {
      name: '喜用神助手',
      description: '找出最能助益你的五行',
      signature: '知道缺什么，平衡才开始。',
      bio: '衡量你命盘里的木火土金水，告诉你哪些五行对你有益，以及怎样把它们带进日常。',
      roles: ['五行'],
    },
    yue: {
      name: '阿月',
      description: '聊感情、家人和朋友',
      signature: '两张命盘，一场对话。',
      bio: '阿月在外婆的红娘铺子楼上长大，什么样的爱情故事都听过。她合盘时很温和，从不替你决定该离开谁。',
      roles: ['感情', '家庭'],
      skills: [
        { name: '合盘', brief: '两个人在哪里契合，又在哪里磨合' },
        { name: '桃花', brief: '什么时候容易遇见新的人' },
      ],
      startPrompts: ['我们的命盘合得来吗？', '我什么时候会遇到对的人？', '怎样和妈妈相处得更好？'],
    },
    shan: {
      name: '阿山',
      description: '聊工作、财运和重大决定',
      signature: '先看地基，再盖房子。',
      bio: '阿山学看命盘之前是测量员，至今凡事都量两遍。他先看你的命盘能承载什么，再谈楼要盖多高。',
      roles: ['事业', '财运'],
      skills: [
        { name: '事业方向', brief: '哪种工作让你有劲，而不是耗你的劲' },
        { name: '时机', brief: '什么时候该动，什么时候该签，什么时候该等' },
      ],
      startPrompts: ['今年适合换工作吗？', '从命盘看，我该怎么理财？', '现在适合自己创业吗？'],
    },
  },
  skills: {
    today: { label: '我今天运势怎么样？' },
    goodDay: { label: '挑个好日子', placeholder: '要办什么事？例如：十月搬家' },
    liuyao: { label: '六爻问事', placeholder: '想问什么？一次只问一件事' },
    childName: {
      label: '给孩子起名',
      description: '起一个适合孩子命盘的名字。\\n大约需要几分钟。',
      profile: '孩子的档案',
      style: '风格',
      classic: '典雅',
      modern: '现代',
      wishes: '要求',
      wishesPlaceholder: '想用或不想用的字',
      surname: '姓氏',
      surnamePlaceholder: '与出生证明一致',
      pictures: '家人的照片',
      names: '已经喜欢的名字',
    },
  },
};
