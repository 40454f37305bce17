import type { Words } from '.';

export const ko: Words = {
  agents: {
    quilmar: {
      name: 'Quilmar',
      description: '쉬운 말로 함께 사주를 풀어 드려요',
      signature: '사주마다 저마다의 날씨가 있어요.',
      bio: '사주 네 기둥부터 한 시진의 운까지, Quilmar는 어렵게 말하지 않아요. 질문 하나, 프로필 하나, 아니면 그저 힘들었던 하루 이야기도 좋아요.',
      roles: ['사주', '일상 조언'],
      skills: [
        { name: '사주 풀이', brief: '네 기둥이 말하는 나, 그리고 내가 정할 수 있는 것' },
        { name: '운의 흐름', brief: '힘이 실리는 해와 기다림이 필요한 해' },
      ],
      startPrompts: [
        '제 일간은 무엇을 뜻하나요?',
        '이번 달에는 무엇을 조심해야 하나요?',
        '제 사주에는 어떤 일이 맞나요?',
        '요즘 왜 자꾸 막히는 느낌일까요?',
      ],
    },
    time: {
      name: '태어난 시간 찾기 도우미',
      description: '살아온 이야기로 태어난 시간을 찾아 드려요',
      signature: '삶은 그 시간을 기억해요.',
      bio: '태어난 시간을 정확히 모르는 분이 많아요. 인생의 전환점 몇 가지를 들려주시면 가장 잘 맞는 시간을 찾아 드려요.',
      roles: ['태어난 시간'],
    },
    wuxing: {
      name: '희용신 찾기 도우미',
      description: '나에게 힘이 되는 오행을 찾아 드려요',
      signature: '부족한 것을 아는 데서 균형이 시작돼요.',
      bio: '사주 속 목화토금수의 균형을 살펴 어떤 오행이 도움이 되는지, 일상에서 어떻게 채울 수 있는지 알려 드려요.',
      roles: ['오행'],
    },
    yue: {
      name: '유에',
      description: '사랑, 가족, 친구 이야기',
      signature: '두 사주, 하나의 대화.',
      bio: '할머니의 중매소 위층에서 자라며 온갖 사랑 이야기를 들었어요. 궁합을 다정하게 풀어 주고, 누구와 헤어지라고는 절대 말하지 않아요.',
      roles: ['인간관계', '가족'],
      skills: [
        { name: '궁합', brief: '두 사람이 통하는 곳과 부딪히는 곳' },
        { name: '도화', brief: '새로운 만남이 찾아오기 쉬운 때' },
      ],
      startPrompts: [
        '우리 둘의 궁합은 어떤가요?',
        '언제쯤 인연을 만날까요?',
        '엄마와 더 잘 지내려면 어떻게 해야 하나요?',
      ],
    },
    shan: {
      name: '샨',
      description: '일, 돈, 큰 결정 이야기',
      signature: '터가 먼저, 집은 그다음.',
      bio: '사주를 보기 전에는 측량사였고, 지금도 꼭 두 번씩 재요. 얼마나 높이 지을지 말하기 전에 사주가 무엇을 받쳐 주는지부터 봐요.',
      roles: ['직업', '재물'],
      skills: [
        { name: '진로 방향', brief: '기운을 빼앗지 않고 채워 주는 일' },
        { name: '시기', brief: '움직일 때, 계약할 때, 기다릴 때' },
      ],
      startPrompts: [
        '올해 이직해도 괜찮을까요?',
        '사주로 보면 돈 관리는 어떻게 해야 하나요?',
        '지금 창업하기 좋은 때인가요?',
      ],
    },
  },
  skills: {
    today: { label: '오늘 제 운세는 어떤가요?' },
    goodDay: { label: '좋은 날 고르기', placeholder: '무엇을 하는 날인가요? 예: 10월 이사' },
    liuyao: { label: '육효점', placeholder: '무엇이 궁금하세요? 한 번에 한 가지만' },
    childName: {
      label: '아이 이름 짓기',
      description: '아이의 사주에 어울리는 이름을 지어 드려요.\\n몇 분 정도 걸려요.',
      profile: '아이 프로필',
      style: '분위기',
      classic: '고전적인',
      modern: '현대적인',
      wishes: '요청 사항',
      wishesPlaceholder: '쓰고 싶거나 피하고 싶은 글자',
      surname: '성',
      surnamePlaceholder: '출생 신고서와 같게',
      pictures: '가족사진',
      names: '마음에 둔 이름 목록',
    },
  },
};
