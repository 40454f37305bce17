// The sentences about charts, and those of the agents, are written in simplified characters only. This serves those who read traditional ones.

/** Simplified and traditional in turn: the characters that occur in the sentences and differ. */
const PAIRS =
  '万萬与與东東个個临臨为為争爭于於云雲亲親优優会會传傳伤傷余餘克剋关關养養内內冲沖决決况況冻凍凉涼划劃刚剛别別剑劍动動势勢' +
  '医醫华華厨廚参參双雙变變叶葉号號后後响響国國图圖坏壞声聲处處复複学學实實宫宮导導将將尘塵尽盡属屬岁歲带帶帮幫并並开開强強当當' +
  '径徑换換敛斂断斷无無旧舊时時杀殺来來极極标標树樹气氣沟溝没沒渐漸温溫湾灣湿濕滚滾灯燈灵靈炉爐点點炼煉烛燭烬燼热熱环環现現' +
  '见見着著谁誰执執两兩对對积積话話乱亂写寫显顯牵牽们們难難庆慶档檔称稱详詳结結论論总總侣侶' +
  '盖蓋矿礦础礎确確禄祿稳穩签籤类類系係红紅约約级級纯純纳納细細综綜缓緩缘緣联聯聪聰腻膩舆輿艳艷节節荐薦蓝藍补補计計认認讲講评評' +
  '识識词詞诗詩语語说說请請读讀调調谐諧谷穀财財贵貴赋賦趋趨较較辉輝边邊过過运運这這进進里裡钢鋼铁鐵锐銳长長间間阔闊阳陽阴陰随隨' +
  '艺藝护護线線责責担擔压壓绝絕园園闯闖义義觉覺独獨钻鑽习習爱愛脉脈创創规規鸡雞猪豬龙龍机機' +
  '静靜韧韌顺順顾顧领領题題颜顏风風饰飾馆館马馬驿驛鸾鸞黄黃' +
  '么麼书書从從们們体體兰蘭兴興写寫几幾吗嗎听聽圆圓够夠对對屉屜应應张張怀懷愿願报報数數条條样樣档檔欢歡灿燦画畫盘盤着著种種笔筆给給见見让讓记記论論诉訴话話诺諾谈談账賬转轉辈輩还還适適钱錢铃鈴铮錚门門问問闲閒难難页頁顿頓饭飯鸣鳴电電结結视視两兩缩縮围圍' +
  '办辦许許远遠业業启啟项項买買卖賣扫掃卧臥装裝缮繕疗療绪緒仓倉紧緊额額预預揽攬汇匯轻輕户戶绿綠雾霧盏盞麦麥兑兌订訂头頭价價' +
  '';

const TRADITIONAL = new Map(
  PAIRS.match(/../gu)?.map(([simplified, traditional]) => [simplified, traditional]),
);

export const toTraditional = (text: string): string =>
  Array.from(text, (character) => TRADITIONAL.get(character) ?? character).join('');
