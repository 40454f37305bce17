import type { Words } from '.';

export const zhTW: Words = {
  agents: {
    quilmar: {
      name: '嵐衡',
      description: '用白話陪你讀懂命盤',
      signature: '每張命盤，都有自己的天氣。',
      bio: '從四柱到一個時辰的運勢，嵐衡都能講清楚，不打啞謎。帶著一個問題、一份檔案，或只是不太順的一天，都可以來聊。',
      roles: ['八字', '日常建議'],
      skills: [
        { name: '命盤解讀', brief: '四柱說了你什麼，又為你留了哪些餘地' },
        { name: '運勢週期', brief: '哪些年順勢而上，哪些年需要耐心' },
      ],
      startPrompts: [
        '我的日主說明了什麼？',
        '這個月我要留意什麼？',
        '什麼樣的工作適合我的命盤？',
        '為什麼最近總覺得卡住了？',
      ],
    },
    time: {
      name: '出生時間助手',
      description: '從人生經歷推算你的出生時間',
      signature: '你的人生，記得那個時辰。',
      bio: '很多人並不知道自己確切的出生時間。說說人生中的幾個轉折，助手會推算出最吻合的時辰。',
      roles: ['出生時間'],
    },
    wuxing: {
      name: '喜用神助手',
      description: '找出最能助益你的五行',
      signature: '知道缺什麼，平衡才開始。',
      bio: '衡量你命盤裡的木火土金水，告訴你哪些五行對你有益，以及怎樣把它們帶進日常。',
      roles: ['五行'],
    },
    yue: {
      name: '阿月',
      description: '聊感情、家人和朋友',
      signature: '兩張命盤，一場對話。',
      bio: '阿月在外婆的媒人館樓上長大，什麼樣的愛情故事都聽過。她合盤時很溫和，從不替你決定該離開誰。',
      roles: ['感情', '家庭'],
      skills: [
        { name: '合盤', brief: '兩個人在哪裡契合，又在哪裡磨合' },
        { name: '桃花', brief: '什麼時候容易遇見新的人' },
      ],
      startPrompts: ['我們的命盤合得來嗎？', '我什麼時候會遇到對的人？', '怎樣和媽媽相處得更好？'],
    },
    shan: {
      name: '阿山',
      description: '聊工作、財運和重大決定',
      signature: '先看地基，再蓋房子。',
      bio: '阿山學看命盤之前是測量員，至今凡事都量兩遍。他先看你的命盤能承載什麼，再談樓要蓋多高。',
      roles: ['事業', '財運'],
      skills: [
        { name: '事業方向', brief: '哪種工作讓你有勁，而不是消耗你' },
        { name: '時機', brief: '什麼時候該動，什麼時候該簽，什麼時候該等' },
      ],
      startPrompts: ['今年適合換工作嗎？', '從命盤看，我該怎麼理財？', '現在適合自己創業嗎？'],
    },
  },
  skills: {
    today: { label: '我今天運勢怎麼樣？' },
    goodDay: { label: '挑個好日子', placeholder: '要辦什麼事？例如：十月搬家' },
    liuyao: { label: '六爻問事', placeholder: '想問什麼？一次只問一件事' },
    childName: {
      label: '幫孩子取名',
      description: '取一個適合孩子命盤的名字。\\n大約需要幾分鐘。',
      profile: '孩子的檔案',
      style: '風格',
      classic: '典雅',
      modern: '現代',
      wishes: '需求',
      wishesPlaceholder: '想用或不想用的字',
      surname: '姓氏',
      surnamePlaceholder: '與出生證明一致',
      pictures: '家人的照片',
      names: '已經喜歡的名字',
    },
  },
};
