// The sentences about charts are written in simplified characters only. This serves those who read traditional ones.

/** Simplified and traditional in turn: the characters that occur in the sentences and differ. */
const PAIRS =
  '万萬与與东東个個临臨为為争爭于於云雲亲親优優会會传傳伤傷余餘克剋关關养養内內冲沖决決况況冻凍凉涼划劃刚剛别別剑劍动動势勢' +
  '医醫华華厨廚参參双雙变變叶葉号號后後响響国國图圖坏壞声聲处處复複学學实實宫宮导導将將尘塵尽盡属屬岁歲带帶帮幫并並开開强強当當' +
  '径徑换換敛斂断斷无無旧舊时時杀殺来來极極标標树樹气氣沟溝没沒渐漸温溫湾灣湿濕滚滾灯燈灵靈炉爐点點炼煉烛燭烬燼热熱环環现現' +
  '盖蓋矿礦础礎确確禄祿稳穩签籤类類系係红紅约約级級纯純纳納细細综綜缓緩缘緣联聯聪聰腻膩舆輿艳艷节節荐薦蓝藍补補计計认認讲講评評' +
  '识識词詞诗詩语語说說请請读讀调調谐諧谷穀财財贵貴赋賦趋趨较較辉輝边邊过過运運这這进進里裡钢鋼铁鐵锐銳长長间間阔闊阳陽阴陰随隨' +
  '艺藝护護线線责責担擔压壓绝絕园園闯闖义義觉覺独獨钻鑽习習爱愛脉脈创創规規鸡雞猪豬龙龍机機' +
  '静靜韧韌顺順顾顧领領题題颜顏风風饰飾馆館马馬驿驛鸾鸞黄黃';

const TRADITIONAL = new Map(
  PAIRS.match(/../gu)?.map(([simplified, traditional]) => [simplified, traditional]),
);

export const toTraditional = (text: string): string =>
  Array.from(text, (character) => TRADITIONAL.get(character) ?? character).join('');
