// What the back end writes in Chinese stands in simplified characters only. This serves those who read traditional ones.

/** Simplified and traditional in turn: the characters and quotation marks that occur in the texts and differ. */
const CHARACTERS =
  '万萬与與东東个個临臨为為争爭于於云雲亲親优優会會传傳伤傷余餘克剋关關养養内內冲沖决決况況冻凍凉涼划劃刚剛别別剑劍动動势勢' +
  '医醫华華厨廚参參双雙变變叶葉号號后後响響国國图圖坏壞声聲处處复複学學实實宫宮导導将將尘塵尽盡属屬岁歲带帶帮幫并並开開强強当當' +
  '径徑换換敛斂断斷无無旧舊时時杀殺来來极極标標树樹气氣沟溝没沒渐漸温溫湾灣湿濕滚滾灯燈灵靈炉爐点點炼煉烛燭烬燼热熱环環现現' +
  '见見着著谁誰执執两兩对對积積话話乱亂写寫显顯牵牽们們难難庆慶档檔称稱详詳结結论論总總侣侶' +
  '盖蓋矿礦础礎确確禄祿稳穩签籤类類系係红紅约約级級纯純纳納细細综綜缓緩缘緣联聯聪聰腻膩舆輿艳艷节節荐薦蓝藍补補计計认認讲講评評' +
  '识識词詞诗詩语語说說请請读讀调調谐諧谷穀财財贵貴赋賦趋趨较較辉輝边邊过過运運这這进進里裡钢鋼铁鐵锐銳长長间間阔闊阳陽阴陰随隨' +
  '艺藝护護线線责責担擔压壓绝絕园園闯闖义義觉覺独獨钻鑽习習爱愛脉脈创創规規鸡雞猪豬龙龍机機' +
  '静靜韧韌顺順顾顧领領题題颜顏风風饰飾馆館马馬驿驛鸾鸞黄黃' +
  '么麼书書从從体體兰蘭兴興几幾吗嗎听聽圆圓够夠屉屜应應张張怀懷愿願报報数數条條样樣欢歡灿燦画畫盘盤种種笔筆给給让讓记記诉訴' +
  '诺諾谈談账帳转轉辈輩还還适適钱錢铃鈴铮錚门門问問闲閒页頁顿頓饭飯鸣鳴电電视視缩縮围圍' +
  '办辦许許远遠业業启啟项項买買卖賣扫掃卧臥装裝缮繕疗療绪緒仓倉紧緊额額预預揽攬汇匯轻輕户戶绿綠雾霧盏盞麦麥兑兌订訂头頭价價' +
  '举舉乐樂债債倾傾军軍却卻厌厭历歷发發团團块塊场場备備夸誇奖獎寻尋币幣弯彎态態恋戀恼惱戏戲择擇拥擁挂掛挚摯' +
  '据據撑撐败敗构構棱稜汤湯泄洩满滿炖燉烟煙烦煩烧燒状狀疲疲离離礼禮穷窮纸紙终終经經缠纏职職胆膽胜勝脚腳范範衔銜试試该該' +
  '谓謂谢謝译譯贞貞贪貪贴貼费費贸貿赏賞轮輪辅輔辩辯连連选選释釋钟鐘错錯锅鍋闷悶队隊险險顶頂颗顆鲜鮮齐齊龄齡凑湊凭憑准準劲勁墙牆' +
  '懒懶务務周週议議' +
  '“「”」‘『’』';

/** Words that go another way than their characters by themselves, or that Taiwan has another word for. */
const WORDS =
  '反复反覆 日历日曆 谷中谷中 松下来鬆下來 借口藉口 批注批註 汇报彙報 冲突衝突 干：日柱幹：日柱 计划計畫 合同合約 绿植植栽';

const TRADITIONAL = new Map(
  [...WORDS.split(' '), ...(CHARACTERS.match(/../gu) ?? [])].map((pair) => {
    const half = pair.length / 2;
    return [pair.slice(0, half), pair.slice(half)];
  }),
);
const PIECES = new RegExp([...TRADITIONAL.keys()].join('|'), 'g');

/** Names of people stay as they are written: whoever is called 余 isn't 餘. */
export function toTraditional(text: string, [name, ...names]: readonly string[] = []): string {
  if (name) {
    const parts = text.split(name);
    return parts.map((part) => toTraditional(part, names)).join(name);
  }
  return text.replace(PIECES, (piece) => TRADITIONAL.get(piece) ?? piece);
}
