// Cities of the app's countries and the largest of the world: country, latitude, longitude and zone, then the names in
// English, simplified and traditional Chinese, Japanese, Korean and Vietnamese. The first of several names is shown.
export const CITY_TABLE = `
CN|39.91|116.40|Asia/Shanghai|Beijing/Peking|北京|北京|北京|베이징|Bắc Kinh
CN|31.22|121.46|Asia/Shanghai|Shanghai|上海|上海|上海|상하이|Thượng Hải
CN|39.14|117.18|Asia/Shanghai|Tianjin|天津|天津|天津|톈진|Thiên Tân
CN|29.56|106.55|Asia/Shanghai|Chongqing|重庆|重慶|重慶|충칭|Trùng Khánh
CN|23.12|113.25|Asia/Shanghai|Guangzhou/Canton|广州|廣州|広州|광저우|Quảng Châu
CN|22.55|114.07|Asia/Shanghai|Shenzhen|深圳|深圳|深圳|선전|Thâm Quyến
CN|30.67|104.07|Asia/Shanghai|Chengdu|成都|成都|成都|청두|Thành Đô
CN|30.29|120.16|Asia/Shanghai|Hangzhou|杭州|杭州|杭州|항저우|Hàng Châu
CN|32.06|118.78|Asia/Shanghai|Nanjing|南京|南京|南京|난징|Nam Kinh
CN|31.30|120.60|Asia/Shanghai|Suzhou|苏州|蘇州|蘇州|쑤저우|Tô Châu
CN|30.58|114.27|Asia/Shanghai|Wuhan|武汉|武漢|武漢|우한|Vũ Hán
CN|34.26|108.93|Asia/Shanghai|Xi'an|西安|西安|西安|시안|Tây An
CN|34.76|113.65|Asia/Shanghai|Zhengzhou|郑州|鄭州|鄭州|정저우|Trịnh Châu
CN|28.20|112.97|Asia/Shanghai|Changsha|长沙|長沙|長沙|창사|Trường Sa
CN|28.68|115.85|Asia/Shanghai|Nanchang|南昌|南昌|南昌|난창|Nam Xương
CN|31.86|117.28|Asia/Shanghai|Hefei|合肥|合肥|合肥|허페이|Hợp Phì
CN|36.67|117.00|Asia/Shanghai|Jinan|济南|濟南|済南|지난|Tế Nam
CN|36.06|120.38|Asia/Shanghai|Qingdao|青岛|青島|青島|칭다오|Thanh Đảo
CN|38.04|114.48|Asia/Shanghai|Shijiazhuang|石家庄|石家莊|石家荘|스자좡|Thạch Gia Trang
CN|37.87|112.56|Asia/Shanghai|Taiyuan|太原|太原|太原|타이위안|Taiyuan
CN|41.79|123.43|Asia/Shanghai|Shenyang|沈阳|瀋陽|瀋陽|선양|Thẩm Dương
CN|38.91|121.60|Asia/Shanghai|Dalian|大连|大連|大連|다롄|Đại Liên
CN|43.88|125.32|Asia/Shanghai|Changchun|长春|長春|長春|창춘|Trường Xuân
CN|45.75|126.65|Asia/Shanghai|Harbin|哈尔滨|哈爾濱|ハルビン|하얼빈|Cáp Nhĩ Tân
CN|40.81|111.65|Asia/Shanghai|Hohhot|呼和浩特|呼和浩特|フフホト|후허하오터|Hohhot
CN|26.06|119.31|Asia/Shanghai|Fuzhou|福州|福州|福州|푸저우|Phúc Châu
CN|24.48|118.08|Asia/Shanghai|Xiamen/Amoy|厦门|廈門|厦門/アモイ|샤먼|Hạ Môn
CN|29.88|121.55|Asia/Shanghai|Ningbo|宁波|寧波|寧波|닝보|Ninh Ba
CN|28.00|120.67|Asia/Shanghai|Wenzhou|温州|溫州|温州|원저우|Ôn Châu
CN|22.82|108.32|Asia/Shanghai|Nanning|南宁|南寧|南寧|난닝|Nam Ninh
CN|20.05|110.34|Asia/Shanghai|Haikou|海口|海口|海口|하이커우|Hải Khẩu
CN|26.58|106.72|Asia/Shanghai|Guiyang|贵阳|貴陽|貴陽|구이양|Quý Dương
CN|25.04|102.72|Asia/Shanghai|Kunming|昆明|昆明|昆明|쿤밍|Côn Minh
CN|29.65|91.10|Asia/Shanghai|Lhasa|拉萨|拉薩|ラサ|라싸|Lhasa
CN|36.06|103.84|Asia/Shanghai|Lanzhou|兰州|蘭州|蘭州|란저우|Lan Châu
CN|36.63|101.76|Asia/Shanghai|Xining|西宁|西寧|西寧|시닝|Xining
CN|38.47|106.27|Asia/Shanghai|Yinchuan|银川|銀川|銀川|인촨|Ngân Xuyên
CN|43.80|87.60|Asia/Shanghai|Urumqi|乌鲁木齐|烏魯木齊|ウルムチ|우루무치|Urumqi
HK|22.28|114.17|Asia/Hong_Kong|Hong Kong|香港|香港|香港|홍콩|Hồng Kông
MO|22.20|113.55|Asia/Macau|Macau/Macao|澳门|澳門|マカオ|마카오|Ma Cao
TW|25.05|121.53|Asia/Taipei|Taipei|台北|台北/臺北|台北|타이베이|Đài Bắc
TW|24.15|120.68|Asia/Taipei|Taichung|台中|台中/臺中|台中|타이중|Đài Trung
TW|22.99|120.21|Asia/Taipei|Tainan|台南|台南/臺南|台南|타이난|Đài Nam
TW|22.62|120.31|Asia/Taipei|Kaohsiung|高雄|高雄|高雄|가오슝|Cao Hùng
TW|24.80|120.97|Asia/Taipei|Hsinchu|新竹|新竹|新竹|신주|Tân Trúc
JP|35.69|139.69|Asia/Tokyo|Tokyo|东京|東京|東京|도쿄|Tokyo
JP|35.43|139.65|Asia/Tokyo|Yokohama|横滨|橫濱|横浜|요코하마|Yokohama
JP|34.69|135.50|Asia/Tokyo|Osaka|大阪|大阪|大阪|오사카|Osaka
JP|35.18|136.91|Asia/Tokyo|Nagoya|名古屋|名古屋|名古屋|나고야|Nagoya
JP|43.07|141.35|Asia/Tokyo|Sapporo|札幌|札幌|札幌|삿포로|Sapporo
JP|33.60|130.42|Asia/Tokyo|Fukuoka|福冈|福岡|福岡|후쿠오카|Fukuoka
JP|34.69|135.18|Asia/Tokyo|Kobe|神户|神戶|神戸|고베|Kobe
JP|35.02|135.75|Asia/Tokyo|Kyoto|京都|京都|京都|교토|Kyoto
JP|34.40|132.45|Asia/Tokyo|Hiroshima|广岛|廣島|広島|히로시마|Hiroshima
JP|38.27|140.87|Asia/Tokyo|Sendai|仙台|仙台|仙台|센다이|Sendai
JP|37.89|139.01|Asia/Tokyo|Niigata|新潟|新潟|新潟|니가타|Niigata
JP|26.22|127.68|Asia/Tokyo|Naha|那霸|那霸|那覇|나하|Naha
KR|37.57|126.98|Asia/Seoul|Seoul|首尔|首爾|ソウル|서울|Seoul
KR|35.10|129.03|Asia/Seoul|Busan/Pusan|釜山|釜山|釜山/プサン|부산|Busan
KR|37.46|126.71|Asia/Seoul|Incheon|仁川|仁川|仁川|인천|Incheon
KR|35.87|128.59|Asia/Seoul|Daegu|大邱|大邱|大邱/テグ|대구|Daegu
KR|36.35|127.38|Asia/Seoul|Daejeon|大田|大田|大田|대전|Daejeon
KR|35.15|126.92|Asia/Seoul|Gwangju|光州|光州|光州|광주|Gwangju
KR|35.54|129.32|Asia/Seoul|Ulsan|蔚山|蔚山|蔚山|울산|Ulsan
KR|37.29|127.01|Asia/Seoul|Suwon|水原|水原|水原|수원|Suwon
KR|33.51|126.52|Asia/Seoul|Jeju City/Cheju|济州|濟州|済州|제주|Jeju
KP|39.03|125.75|Asia/Pyongyang|Pyongyang|平壤|平壤|平壌|평양|Bình Nhưỡng
VN|21.02|105.84|Asia/Bangkok|Hanoi|河内|河內|ハノイ|하노이|Hà Nội
VN|10.82|106.63|Asia/Ho_Chi_Minh|Ho Chi Minh City/Saigon|胡志明市/西贡|胡志明市/西貢|ホーチミン/サイゴン|호찌민/호치민|Thành phố Hồ Chí Minh/TP. Hồ Chí Minh/Sài Gòn
VN|16.07|108.22|Asia/Ho_Chi_Minh|Da Nang|岘港|峴港|ダナン|다낭|Đà Nẵng
VN|20.86|106.68|Asia/Bangkok|Hai Phong/Haiphong|海防|海防|ハイフォン|하이퐁|Hải Phòng
VN|10.04|105.79|Asia/Ho_Chi_Minh|Can Tho|芹苴|芹苴|カントー|껀터|Cần Thơ
VN|16.46|107.60|Asia/Ho_Chi_Minh|Hue|顺化|順化|フエ|후에|Huế
VN|12.25|109.19|Asia/Ho_Chi_Minh|Nha Trang|芽庄|芽莊|ニャチャン|나트랑/냐짱|Nha Trang
VN|11.95|108.44|Asia/Ho_Chi_Minh|Da Lat/Dalat|大叻|大叻|ダラット|달랏|Đà Lạt
SG|1.29|103.85|Asia/Singapore|Singapore|新加坡|新加坡|シンガポール|싱가포르|Singapore
MY|3.14|101.69|Asia/Kuala_Lumpur|Kuala Lumpur|吉隆坡|吉隆坡|クアラルンプール|쿠알라룸푸르|Kuala Lumpur
MY|5.41|100.34|Asia/Kuala_Lumpur|George Town/Penang|乔治市/槟城|喬治市/檳城|ジョージタウン/ペナン|조지타운/페낭|George Town
MY|1.47|103.76|Asia/Kuala_Lumpur|Johor Bahru|新山|新山|ジョホールバル|조호르바루|Johor Bahru
TH|13.75|100.50|Asia/Bangkok|Bangkok|曼谷|曼谷|バンコク|방콕|Băng Cốc
TH|18.79|98.98|Asia/Bangkok|Chiang Mai|清迈|清邁|チェンマイ|치앙마이|Chiang Mai
ID|-6.21|106.85|Asia/Jakarta|Jakarta|雅加达|雅加達|ジャカルタ|자카르타|Jakarta
ID|-7.25|112.75|Asia/Jakarta|Surabaya|泗水|泗水|スラバヤ|수라바야|Surabaya
PH|14.60|120.98|Asia/Manila|Manila|马尼拉|馬尼拉|マニラ|마닐라|Manila
KH|11.56|104.92|Asia/Phnom_Penh|Phnom Penh|金边|金邊|プノンペン|프놈펜|Phnôm Pênh
LA|17.97|102.60|Asia/Vientiane|Vientiane|万象|永珍|ビエンチャン|비엔티안|Viêng Chăn
MM|16.81|96.16|Asia/Yangon|Yangon/Rangoon|仰光|仰光|ヤンゴン|양곤|Yangon
IN|28.65|77.23|Asia/Kolkata|Delhi/New Delhi|德里|德里|デリー|델리|Delhi
IN|19.07|72.88|Asia/Kolkata|Mumbai/Bombay|孟买|孟買|ムンバイ|뭄바이|Mumbai
IN|12.97|77.59|Asia/Kolkata|Bengaluru/Bangalore|班加罗尔|班加羅爾|ベンガルール/バンガロール|벵갈루루|Bengaluru
IN|13.09|80.28|Asia/Kolkata|Chennai/Madras|金奈|清奈|チェンナイ|첸나이|Chennai
IN|22.56|88.36|Asia/Kolkata|Kolkata/Calcutta|加尔各答|加爾各答|コルカタ|콜카타|Kolkata
PK|24.86|67.01|Asia/Karachi|Karachi|卡拉奇|喀拉蚩|カラチ|카라치|Karachi
PK|31.56|74.35|Asia/Karachi|Lahore|拉合尔|拉合爾|ラホール|라호르|Lahore
BD|23.71|90.41|Asia/Dhaka|Dhaka|达卡|達卡|ダッカ|다카|Dhaka
LK|6.94|79.85|Asia/Colombo|Colombo|科伦坡|可倫坡|コロンボ|콜롬보|Colombo
NP|27.70|85.32|Asia/Kathmandu|Kathmandu|加德满都|加德滿都|カトマンズ|카트만두|Kathmandu
MN|47.91|106.88|Asia/Ulaanbaatar|Ulaanbaatar/Ulan Bator|乌兰巴托|烏蘭巴托|ウランバートル|울란바토르|Ulaanbaatar
AE|25.08|55.31|Asia/Dubai|Dubai|迪拜|杜拜|ドバイ|두바이|Dubai
TR|41.01|28.95|Europe/Istanbul|Istanbul|伊斯坦布尔|伊斯坦堡|イスタンブール|이스탄불|Istanbul
IR|35.69|51.42|Asia/Tehran|Tehran|德黑兰|德黑蘭|テヘラン|테헤란|Tehran
IQ|33.34|44.40|Asia/Baghdad|Baghdad|巴格达|巴格達|バグダード|바그다드|Baghdad
SA|24.69|46.72|Asia/Riyadh|Riyadh|利雅得|利雅德|リヤド|리야드|Riyadh
IL|32.08|34.78|Asia/Jerusalem|Tel Aviv|特拉维夫|特拉維夫|テルアビブ|텔아비브|Tel Aviv
GB|51.51|-0.13|Europe/London|London|伦敦|倫敦|ロンドン|런던|Luân Đôn
FR|48.85|2.35|Europe/Paris|Paris|巴黎|巴黎|パリ|파리|Paris
DE|52.52|13.41|Europe/Berlin|Berlin|柏林|柏林|ベルリン|베를린|Berlin
DE|50.12|8.68|Europe/Berlin|Frankfurt am Main/Frankfurt|法兰克福|法蘭克福|フランクフルト|프랑크푸르트|Frankfurt
DE|48.14|11.58|Europe/Berlin|Munich|慕尼黑|慕尼黑|ミュンヘン|뮌헨|Munich
ES|40.42|-3.70|Europe/Madrid|Madrid|马德里|馬德里|マドリード|마드리드|Madrid
ES|41.39|2.16|Europe/Madrid|Barcelona|巴塞罗那|巴塞隆納|バルセロナ|바르셀로나|Barcelona
IT|41.89|12.51|Europe/Rome|Rome|罗马|羅馬|ローマ|로마|Roma
IT|45.46|9.19|Europe/Rome|Milan|米兰|米蘭|ミラノ|밀라노|Milano
NL|52.37|4.89|Europe/Amsterdam|Amsterdam|阿姆斯特丹|阿姆斯特丹|アムステルダム|암스테르담|Amsterdam
BE|50.85|4.35|Europe/Brussels|Brussels|布鲁塞尔|布魯塞爾|ブリュッセル|브뤼셀|Brussels
AT|48.21|16.37|Europe/Vienna|Vienna|维也纳|維也納|ウィーン|빈|Viên
CH|47.37|8.55|Europe/Zurich|Zurich|苏黎世|蘇黎世|チューリッヒ|취리히|Zürich
SE|59.33|18.07|Europe/Stockholm|Stockholm|斯德哥尔摩|斯德哥爾摩|ストックホルム|스톡홀름|Stockholm
PL|52.23|21.01|Europe/Warsaw|Warsaw|华沙|華沙|ワルシャワ|바르샤바|Warszawa
CZ|50.09|14.42|Europe/Prague|Prague|布拉格|布拉格|プラハ|프라하|Praha
GR|37.98|23.73|Europe/Athens|Athens|雅典|雅典|アテネ|아테네|Athena
IE|53.33|-6.25|Europe/Dublin|Dublin|都柏林|都柏林|ダブリン|더블린|Dublin
PT|38.72|-9.13|Europe/Lisbon|Lisbon|里斯本|里斯本|リスボン|리스본|Lisboa
UA|50.45|30.52|Europe/Kyiv|Kyiv/Kiev|基辅|基輔|キーウ/キエフ|키이우/키예프|Kyiv
RU|55.75|37.62|Europe/Moscow|Moscow|莫斯科|莫斯科|モスクワ|모스크바|Moskva
RU|59.94|30.31|Europe/Moscow|Saint Petersburg|圣彼得堡|聖彼得堡|サンクトペテルブルク|상트페테르부르크|Sankt-Peterburg
EG|30.06|31.25|Africa/Cairo|Cairo|开罗|開羅|カイロ|카이로|Cairo
NG|6.45|3.39|Africa/Lagos|Lagos|拉各斯|拉哥斯|ラゴス|라고스|Lagos
CD|-4.33|15.31|Africa/Kinshasa|Kinshasa|金沙萨|金夏沙|キンシャサ|킨샤사|Kinshasa
KE|-1.28|36.82|Africa/Nairobi|Nairobi|内罗毕|奈洛比|ナイロビ|나이로비|Nairobi
ZA|-26.20|28.04|Africa/Johannesburg|Johannesburg|约翰内斯堡|約翰尼斯堡|ヨハネスブルグ|요하네스버그|Johannesburg
ZA|-33.93|18.42|Africa/Johannesburg|Cape Town|开普敦|開普敦|ケープタウン|케이프타운|Cape Town
US|40.71|-74.01|America/New_York|New York City/New York/NYC|纽约|紐約|ニューヨーク|뉴욕|New York
US|34.05|-118.24|America/Los_Angeles|Los Angeles/LA|洛杉矶|洛杉磯|ロサンゼルス|로스앤젤레스|Los Angeles
US|41.85|-87.65|America/Chicago|Chicago|芝加哥|芝加哥|シカゴ|시카고|Chicago
US|29.76|-95.36|America/Chicago|Houston|休斯敦|休士頓|ヒューストン|휴스턴|Houston
US|37.77|-122.42|America/Los_Angeles|San Francisco|旧金山/三藩市|舊金山/三藩市|サンフランシスコ|샌프란시스코|San Francisco
US|37.34|-121.89|America/Los_Angeles|San Jose|圣何塞|聖荷西|サンノゼ|새너제이|San Jose
US|47.61|-122.33|America/Los_Angeles|Seattle|西雅图|西雅圖|シアトル|시애틀|Seattle
US|42.36|-71.06|America/New_York|Boston|波士顿|波士頓|ボストン|보스턴|Boston
US|38.90|-77.04|America/New_York|Washington, D.C./Washington|华盛顿|華盛頓|ワシントンD.C.|워싱턴 D.C.|Washington, D.C.
US|32.78|-96.81|America/Chicago|Dallas|达拉斯|達拉斯|ダラス|댈러스|Dallas
US|39.74|-104.98|America/Denver|Denver|丹佛|丹佛|デンバー|덴버|Denver
US|25.77|-80.19|America/New_York|Miami|迈阿密|邁阿密|マイアミ|마이애미|Miami
US|21.31|-157.86|Pacific/Honolulu|Honolulu|檀香山|檀香山|ホノルル|호놀룰루|Honolulu
CA|43.70|-79.42|America/Toronto|Toronto|多伦多|多倫多|トロント|토론토|Toronto
CA|49.25|-123.12|America/Vancouver|Vancouver|温哥华|溫哥華|バンクーバー|밴쿠버|Vancouver
CA|45.51|-73.59|America/Toronto|Montreal|蒙特利尔|蒙特婁|モントリオール|몬트리올|Montréal
MX|19.43|-99.13|America/Mexico_City|Mexico City|墨西哥城|墨西哥城|メキシコシティ|멕시코시티|Thành phố México
BR|-23.55|-46.64|America/Sao_Paulo|São Paulo|圣保罗|聖保羅|サンパウロ|상파울루|São Paulo
BR|-22.91|-43.18|America/Sao_Paulo|Rio de Janeiro|里约热内卢|里約熱內盧|リオデジャネイロ|리우데자네이루|Rio de Janeiro
AR|-34.61|-58.38|America/Argentina/Buenos_Aires|Buenos Aires|布宜诺斯艾利斯|布宜諾斯艾利斯|ブエノスアイレス|부에노스아이레스|Buenos Aires
PE|-12.04|-77.03|America/Lima|Lima|利马|利馬|リマ|리마|Lima
CO|4.61|-74.08|America/Bogota|Bogotá|波哥大|波哥大|ボゴタ|보고타|Bogotá
CL|-33.46|-70.65|America/Santiago|Santiago|圣地亚哥|聖地牙哥|サンティアゴ|산티아고|Santiago
AU|-33.87|151.21|Australia/Sydney|Sydney|悉尼|雪梨|シドニー|시드니|Sydney
AU|-37.81|144.96|Australia/Melbourne|Melbourne|墨尔本|墨爾本|メルボルン|멜버른|Melbourne
AU|-27.47|153.03|Australia/Brisbane|Brisbane|布里斯班|布里斯本|ブリスベン|브리즈번|Brisbane
AU|-31.95|115.86|Australia/Perth|Perth|珀斯|伯斯|パース|퍼스|Perth
NZ|-36.85|174.76|Pacific/Auckland|Auckland|奥克兰|奧克蘭|オークランド|오클랜드|Auckland
`;
