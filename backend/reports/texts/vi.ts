/*
 * Holds the Vietnamese wording of all six report types, each paragraph a pair of title and text
 * under the key that the English one has. `reportParagraphs` picks this object for the locale
 * 'vi', walks through the keys of one type in the order they are written and hands both strings on
 * unchanged. The charts are put in by the helpers shared through `yearCharts` while the module
 * loads, so every reader gets the same finished strings. The import from the index has to stay a
 * type import: the index itself loads this module, and a type import leaves no circle at run time.
 */
import type { ReportTexts } from '.';
import { blockPalace, fence, FIRE_SUN, palaceList, tablePalace } from './yearCharts';

/**
 * The type takes its keys from the English texts, so a missing or misspelt one doesn't compile. It
 * can't check their order: with `corners` before `stars`, the test would count palaces as 0, 0, 1,
 * 1 instead of 0, 1, 0, 1. In diagrams, translate only the quoted labels; the first word names the
 * kind, and the radar's values follow its axes, so 5 belongs to `output`. The pie's shares add up
 * to 100, and the text below it relies on the 25 for sleep being a quarter. Each `place` in
 * `corners` is the index of that direction in the `stars` grid: east 3, northwest 8.
 */
export const vi: ReportTexts = {
  PERSONALITY: {
    self: [
      'Chữ chính là bạn',
      `Tám chữ ghi lại giờ phút bạn chào đời. Bảy chữ là thời tiết, đất đai, gia đình và bạn đồng hành. **Chỉ một chữ là bạn**: thiên can đứng trên trụ ngày.

Chữ ấy không kể bạn làm gì. Nó kể bạn trở về đâu khi không ai cần gì ở mình: nhịp bước của một chủ nhật rảnh rỗi, giọng nói thầm trong đầu, kiểu mệt mà một đêm ngủ ngon là hết.

> Cây thông dưới thung lũng và cây thông trên đỉnh núi là cùng một loài. Chúng chỉ gặp những cơn gió khác nhau.

Vậy hãy đọc những dòng sau như một bức chân dung, đừng như một bản án. Gương mặt thì bạn sẽ nhận ra. Nét mặt là do bạn đổi.`,
    ],
    gift: [
      'Vì sao người ta tìm đến bạn',
      `Hãy hỏi ba người bạn xem khi nào họ nghĩ đến việc gọi cho bạn. Bạn sẽ nghe một câu trả lời theo ba cách nói. Trong lá số, đó là nơi hai chữ nuôi dưỡng nhau: việc người khác phải gắng sức, bạn làm nhẹ như không.

Bạn đang đứng đúng chỗ của mình khi

- **thời gian đổi độ dài**, một giờ trôi như mười phút;
- **bạn thấy cái còn thiếu** trước khi thấy cái đã có;
- **lời khen làm bạn ngạc nhiên**, vì bạn đâu thấy mình đang làm việc.

Cái bẫy của tài năng là nó đến quá dễ, nên bạn cứ đem cho không. Hãy để mọi người biết nó đáng giá, và người đầu tiên cần biết là bạn.`,
    ],
    shadow: [
      'Mặt kia của đồng xu',
      `Điểm yếu thường là điểm mạnh dùng sai giờ. Kiên nhẫn quá lâu thành im lặng. Can đảm mà thiếu ngủ thành cãi vã.

| Khi bạn nhận ra mình | Thật ra thường là | Hãy thử |
|---|---|---|
| Giải thích một việc hai lần | Quan tâm đã hóa lo lắng | Hỏi một câu rồi chờ |
| Viết lại kế hoạch lúc nửa đêm | Nhìn rõ nhưng chưa nghỉ đủ | Ăn sáng xong hãy quyết |
| Nói "không sao" thật nhanh | Tốt với mọi người, trừ mình | Nói nốt câu thứ hai |

Không điều nào cần chữa. Chỉ cần mỗi lần nhận ra sớm hơn một chút.`,
    ],
    rest: [
      'Sức lực trở về từ đâu',
      `Mỗi hành có cách nghỉ riêng. Mộc đi bộ. Hỏa trò chuyện với người biết cười đúng chỗ. Thổ nấu một món thật chậm. Kim dọn một ngăn kéo và thấy thế giới lại có đường nét. Thủy muốn ở một mình, gần cửa sổ.

Hãy xem lá số của bạn thiếu hành nào, rồi **mượn cách nghỉ của hành ấy** trong một tuần. Lúc đầu giống kỳ nghỉ của người khác. Đến ngày thứ tư, nó giống như không khí trong lành.`,
    ],
  },
  LIFE: {
    roots: [
      'Rễ: trụ năm',
      `Trụ đầu tiên thuộc về những năm bạn chưa được chọn điều gì. Ở đó có ngôi nhà bạn lớn lên, có những người mà câu nói của họ bạn vẫn còn dùng, và có ý niệm đầu tiên của bạn về hai chữ "bình thường".

Nó không phải món nợ, cũng không phải cái cớ. Nó là đất. Có chỗ bạn sẽ mất nhiều năm để cải tạo; có chỗ đã đỡ bạn vào những ngày không còn gì khác để tựa. **Gần như ai cũng có cả hai**, và thật nhẹ lòng khi thôi phải chọn một.`,
    ],
    branches: [
      'Cành: trụ tháng',
      `Tháng là mùa bạn sinh ra, và là tiếng nói mạnh nhất trong lá số. Nó định độ ấm lạnh cho mọi chữ khác. Từ cuối tuổi mười mấy đến đầu tuổi ba mươi, nó nói nhiều nhất: công việc đầu tiên, đồng nghiệp đầu tiên, lần đầu công sức và kết quả thật sự khớp nhau.

Người sinh mùa ấm thường bắt đầu sớm và phải học cách kết thúc. Người sinh mùa lạnh thường bắt đầu muộn và hiếm khi dừng lại. Không ai đi trước ai. Họ chỉ nhìn những chiếc đồng hồ khác nhau.

> Khi thấy mình chậm, hãy hỏi trước đã: chậm so với mùa của ai?`,
    ],
    trunk: [
      'Thân: trụ ngày',
      `Đến đây lá số về nhà. Chữ trên là bạn, chữ dưới là nơi bạn sống khi cửa đã khép: người bạn đời, người bạn thân nhất, hoặc chính bạn những lúc một mình.

Khi hai chữ thuận nhau, bạn trông bình thản ngay cả trong những năm bận rộn. Khi chúng kéo về hai phía, đời sống thú vị hơn, và bạn cần nhiều lời hơn người khác để thấy mình được hiểu. **Vậy hãy nói.** Người nói sớm điều mình cần hiếm khi bị xem là khó tính. Người nói muộn mới vậy.`,
    ],
    fruit: [
      'Quả: trụ giờ',
      `Trụ cuối cùng nói về những gì sống lâu hơn một buổi chiều: con cái, học trò, một nghề, một khu vườn, một cuốn sách đầy ghi chú của bạn. Sau tuổi năm mươi nó mới chín, nhưng dọc đường nó đã cho bạn nếm thử nhiều lần.

Bạn nhận ra chúng nhờ sự bền bỉ lạ lùng. Một sở thích đã quay lại ba lần dù không ai trả công thì không còn là trò tiêu khiển. Đó là lá thư gửi từ mai sau.`,
    ],
    bends: [
      'Những khúc quanh của dòng sông',
      `Cứ mười năm, một cặp can chi mới lại đi bên lá số của bạn. Năm trước khi đổi vận thường nhạt đến lạ, như nhà hát giữa hai màn. Không có gì sai cả. Người ta đang dựng lại sân khấu.

1. **Hai năm trước đó:** làm xong những gì sắp xong. Việc dở dang khó mang theo.
2. **Trong chính năm ấy:** quyết định ít, để ý nhiều.
3. **Năm sau đó:** nhận lời mời khiến bạn hơi hồi hộp.

Bạn có thể xem thời điểm đổi vận của riêng mình ở phần vận hạn.`,
    ],
    curve: [
      'Một đời có hai con dốc',
      `Nối bốn trụ lại, ta được một đường mà nhiều người chỉ nhận ra khi ngoái nhìn: một đoạn leo bằng sức vay mượn, một quãng lặng ở giữa, rồi đoạn leo thứ hai bằng sức của chính mình.

${fence(
  `xychart-beta
    title "Sức lực theo năm tháng"
    x-axis "Tuổi" [10, 20, 30, 40, 50, 60, 70]
    y-axis "Sức lực" 0 --> 100
    line [38, 56, 71, 60, 74, 86, 80]`,
  'mermaid',
)}

Chỗ trũng ấy không phải thất bại. Đó là nơi bạn đặt xuống những gì vốn không phải của mình. Các đại vận của bạn sẽ dời nó sớm hay muộn hơn một chút; không lá số nào thiếu nó.`,
    ],
  },
  CAREER: {
    manner: [
      'Khi bạn làm việc tốt nhất',
      `Có một con người của bạn ở nơi làm việc mà đồng nghiệp sẽ nhớ nhiều năm. Người ấy xuất hiện khi có đủ ba thứ: một vấn đề có gương mặt người thật, đủ yên tĩnh để nghĩ, và một ai đó thành thật cho bạn biết việc ấy có ích hay không.

Thiếu một thứ, bạn vẫn làm được. Thiếu hai thứ, bạn bắt đầu **quản lý sức mình thay vì quản lý công việc**. Đó là lúc nên đổi một điều nhỏ ở gần, trước khi nghĩ đến chuyện đổi tất cả.`,
    ],
    ground: [
      'Mảnh đất hợp với bạn',
      `Lá số ít quan tâm đến chức danh. Nó quan tâm dưới chân bạn là loại đất nào.

- **Đất đang lớn:** đội ngũ trẻ, lĩnh vực mới, phiên bản đầu tiên. Hợp với lá số nhiều Mộc và Hỏa.
- **Đất đã yên:** cơ quan, nghề thủ công, chăm sóc, ruộng vườn. Thổ và Kim làm tốt nhất ở đây.
- **Đất chuyển động:** buôn bán, ngôn ngữ, du lịch, nghiên cứu. Ở nơi khác Thủy sẽ chán.

Phần lớn chúng ta cần hai trong ba: một để sống, một để muốn thức dậy. Chúng không nhất thiết là cùng một công việc.`,
    ],
    forces: [
      'Năm sức mạnh trên bàn làm việc',
      `Mười thần đi thành năm cặp, và mỗi cặp là một sức mạnh mà bạn gặp trong bất cứ ngày làm việc nào.

${fence(
  `radar-beta
  axis peers["Đồng đội"], output["Ý tưởng"], wealth["Kết quả"], power["Trật tự"], resource["Học hỏi"]
  curve you["Bạn"]{3, 5, 4, 2, 4}
  max 5`,
  'mermaid',
)}

Góc dài là điều bạn mang đến mà chẳng cần ai nhờ. Góc ngắn không phải khuyết điểm để mỗi tối phải sửa. Nó cho biết **nên ngồi cạnh ai**. Người có góc ấy dài cũng đang cần một người như bạn.`,
    ],
    timing: [
      'Khi nào nên gõ cửa',
      `Đúng lúc hiếm khi là chuyện can đảm. Đó là chuyện đang đến mùa của ai.

Hãy đề nghị nhiều hơn khi ý tưởng của bạn vừa được nhìn thấy, đừng đợi đến khi bạn mệt vì không ai thấy. Hãy đổi chỗ khi chiếc bàn này đã dạy bạn điều cuối cùng. Và nếu một cánh cửa vẫn đóng sau ba lần gõ lịch sự, hãy nhìn bức tường bên cạnh: trong nhiều lá số, lối vào lại là một ô cửa sổ.`,
    ],
  },
  LOVE: {
    language: [
      'Cách bạn nói yêu mà không nói',
      `Tình yêu của bạn có một thứ tiếng địa phương, có từ trước lần tan vỡ đầu tiên. Có người mang đến một bát canh. Có người nhớ tên anh đồng nghiệp khó tính của bạn. Có người tranh luận với bạn, vì họ coi trọng bạn đủ để không đồng ý.

**Phần lớn nỗi đau giữa những người tốt là chuyện phiên dịch.** Hãy nói cho người bạn yêu biết việc nhỏ nào của bạn thật ra là việc lớn. Họ không tra từ điển được đâu.`,
    ],
    mirror: [
      'Ai cho bạn cảm giác đã về nhà',
      `Dưới chữ chính là bạn có cung phu thê. Nó không tả gương mặt hay nghề nghiệp. Nó tả một khí hậu: ở bên ai thì vai bạn thả lỏng xuống.

- Người **sinh cho bạn** khiến bạn can đảm, đôi khi lười biếng.
- Người **được bạn sinh** khiến bạn rộng lượng, đôi khi mệt mỏi.
- Người **giống bạn** hiểu ngay lập tức, đôi khi hiểu quá nhanh.

Không ai trong số họ là sai. Chỉ có một câu hỏi: cái giá nào bạn trả mà lòng vẫn vui?`,
    ],
    quarrel: [
      'Cuộc cãi vã cứ quay lại',
      `Đôi nào cũng chỉ có một cuộc cãi vã trong nhiều bộ trang phục. Nó không bao giờ là chuyện rửa bát. Một người hỏi: "Em có quan trọng không?", người kia hỏi: "Anh có được tự do không?", và cả hai đều sẽ trả lời nhau là có.

> Hãy thử một lần: mỗi người nói thay cho người kia đến khi người kia gật đầu. Rồi mới nói phần mình.

Hai lá số xung nhau vẫn có thể sống với nhau rất đẹp. Chỉ là không thể sống trong im lặng.`,
    ],
    weather: [
      'Giữ cho ấm',
      `Những cử chỉ lớn là lửa: sáng và chóng tàn. Điều bền lâu là đất: cùng một sự tử tế nhỏ, vào cùng một giờ mỗi ngày. Ly cà phê đã pha sẵn. Bàn tay đặt lên vai khi đi ngang. Mỗi tuần một buổi tối không ai được lấy mất.

Nếu bạn đang một mình thì cũng vậy. **Hãy dành ra buổi tối ấy trước.** Tình yêu dễ tìm đến hơn với một cuộc sống có sẵn chiếc ghế cho nó.`,
    ],
  },
  WEALTH: {
    nature: [
      'Tiền trong lá số là gì',
      `Người xưa nói: cái ta khắc là tài. Không phải con số nằm trong tài khoản, mà là điều đáp lại khi bạn đưa tay ra: một kỹ năng, lòng tin của khách, một mảnh ruộng, một buổi chiều rảnh.

Vì thế hai người cùng thu nhập có thể sống ở hai xứ sở. Người này có nhiều thứ. Người kia **làm được** nhiều việc. Lá số nói về điều thứ hai, còn điều thứ nhất sẽ theo sau vài năm.`,
    ],
    streams: [
      'Hai dòng nước',
      `Có tiền đều đặn, và có tiền đến từ sau góc phố.

| | Chính tài | Thiên tài |
|---|---|---|
| Đến từ | Công việc, kiên nhẫn, tiếng tốt | Con người, ý tưởng, một câu hỏi đúng lúc |
| Thích | Cuốn lịch | Cánh cửa mở |
| Bỏ đi khi | Bạn thấy nó chán | Bạn trông chờ vào nó |

Hãy sống bằng dòng thứ nhất và chơi với dòng thứ hai. Phần lớn nỗi lo tiền bạc bắt đầu khi hai dòng đổi chỗ.`,
    ],
    leak: [
      'Chỗ nào đang rỉ nước',
      `Không ai nghèo đi vì cà phê. Tiền ra đi cùng ba câu nói rất khẽ: *"Hợp đồng ấy để sau tôi xem." "Bạn bè cả, cần gì giấy tờ." "Tuần này vất vả, mình xứng đáng."*

Hãy chọn câu giống bạn nhất, và chỉ khóa chiếc vòi ấy thôi. **Một chiếc vòi khóa chặt đáng giá hơn mười lời quyết tâm.**`,
    ],
    harvest: [
      'Thứ tự gieo hạt',
      `1. Trước hết là ba tháng yên lòng: khoản tiền chỉ có một việc, là để bạn ngủ ngon.
2. Rồi đến một công cụ: thứ giúp tài lẻ giỏi nhất của bạn nhanh hơn, hoặc được biết đến nhiều hơn.
3. Rồi đến những thứ chậm, không cần ngày nào cũng nhìn.
4. Và một phần nhỏ cho niềm vui, đặt trước, để khỏi phải tìm lý do.

Đây là lẽ thường, không phải lời khuyên tài chính. Nhưng nó đã sống lâu hơn rất nhiều kế hoạch khôn ngoan.`,
    ],
  },
  YEAR2026: {
    year: [
      'Một năm có mặt trời bên trong',
      `${FIRE_SUN}

2026 là năm <span style="color:#df4848; font-weight:600">trên lửa, dưới cũng lửa</span>: <span style="font-size:1.1em">Bính Ngọ</span>, năm con ngựa lửa, bắt đầu từ tiết Lập xuân ngày 4 tháng 2. Những việc bàn suốt mấy năm bỗng xong, thường chỉ trong một tuần.

Năm như vậy thưởng cho người **dám cho thấy việc mình làm**, và làm mệt người cứ một mình gánh hết. Món quà đẹp nhất của nó là nhìn rõ. Mối nguy duy nhất là vội vàng.`,
    ],
    stars: [
      'Chín sao năm nay ở đâu',
      `Mỗi năm, chín ngôi sao đi qua chín cung của một ngôi nhà, một thành phố, một đời người. Hướng nam ở phía trên, như mọi bản đồ cổ phương Đông.

${blockPalace(
  [
    ['ĐN', 'Cửu Tử', 'Ăn mừng'],
    ['N', 'Ngũ Hoàng', 'Giữ yên'],
    ['TN', 'Thất Xích', 'Khóa cửa'],
    ['Đ', 'Bát Bạch', 'Vun đắp'],
    ['Giữa', 'Nhất Bạch', 'Lắng nghe'],
    ['T', 'Tam Bích', 'Nói ít'],
    ['ĐB', 'Tứ Lục', 'Học, viết'],
    ['B', 'Lục Bạch', 'Nhờ giúp'],
    ['TB', 'Nhị Hắc', 'Nghỉ ngơi'],
  ],
  { good: '+', calm: '=', care: '!' },
)}

Hãy cho những góc sáng một ngọn đèn, một chậu cây, một chỗ ngồi. Những góc bồn chồn thì để yên: năm nay đừng khoan đục ở phía nam.`,
    ],
    corners: [
      'Bốn góc cần chăm sóc',
      palaceList([
        {
          place: 3,
          name: 'Phía đông',
          star: 'Bát Bạch',
          color: '#a17041',
          text: 'Sao của tài lộc kiên nhẫn. Hãy đặt bàn làm việc ở đây, hoặc ít nhất là tập giấy tờ mà bạn muốn thấy nó lớn lên.',
        },
        {
          place: 0,
          name: 'Đông nam',
          star: 'Cửu Tử',
          color: '#df4848',
          text: 'Tin vui vào nhà bằng cửa này. Hãy mời bạn bè, treo một bức tranh, viết lời cảm ơn ra giấy.',
        },
        {
          place: 1,
          name: 'Phía nam',
          star: 'Ngũ Hoàng',
          color: '#a17041',
          text: 'Thái Tuế và ngôi sao bồn chồn nhất ở chung một phòng. Giữ nơi này yên tĩnh và hoãn việc sửa nhà.',
        },
        {
          place: 8,
          name: 'Tây bắc',
          star: 'Nhị Hắc',
          color: '#333333',
          text: 'Đến đây thì năm đã mệt. Nếu giường bạn ở góc này, hãy đi ngủ sớm hơn nửa giờ.',
        },
      ]),
    ],
    fields: [
      'Chín thửa ruộng của một đời',
      `Vẫn là hình vuông ấy, nhưng đọc từ bên trong. Mỗi tháng chăm một thửa, tám thửa kia tạm ổn là được.

${tablePalace([
  ['Th. 2', 'Tài lộc', 'Sắp xếp'],
  ['Th. 3', 'Danh tiếng', 'Cho thấy'],
  ['Th. 4', 'Tình yêu', 'Hỏi han'],
  ['Th. 5', 'Gia đình', 'Về thăm'],
  ['Th. 6', 'Sức khỏe', 'Ngủ đủ'],
  ['Th. 7', 'Con cái', 'Cùng chơi'],
  ['Th. 8', 'Học vấn', 'Đọc sách'],
  ['Th. 9', 'Công việc', 'Làm xong'],
  ['Th. 10', 'Bạn bè', 'Gọi điện'],
])}`,
    ],
    strength: [
      'Sức lực đi về đâu',
      `Lửa thì tiêu hao. Nếu bạn không quyết định đốt gì, <span style="background:#FFF2DF; color:#95703A">việc ồn ào nhất trong ngày</span> sẽ quyết định thay. Một tuần tốt của năm nay gồm có:

${fence(`pie
    title Một tuần tốt của năm 2026
    "Việc nhìn thấy được" : 35
    "Con người" : 25
    "Giấc ngủ và yên lặng" : 25
    "Điều mới mẻ" : 15`)}

Một phần tư dành cho giấc ngủ và yên lặng không phải phần còn thừa. **Chính nó trả tiền cho mọi phần khác.**`,
    ],
    seasons: [
      'Từng mùa một',
      `<table><thead><tr><th>Mùa</th><th>Thời tiết</th><th>Nên</th></tr></thead><tbody><tr><td><span class="text-wuxing-mu">Xuân</span></td><td>Nhanh và sáng</td><td>Bắt đầu một việc, đừng bốn</td></tr><tr><td><span class="text-wuxing-huo">Hạ</span></td><td>Lên đỉnh, cả tính nóng</td><td>Cho mọi người xem, rồi đi bơi</td></tr><tr><td><span class="text-wuxing-jin">Thu</span></td><td>Mát và chính xác</td><td>Thanh toán sổ sách và hờn giận</td></tr><tr><td><span class="text-wuxing-shui">Đông</span></td><td>Cuối cùng cũng lắng</td><td>Giữ điều đã tỏa sáng, thả khói bay đi</td></tr></tbody></table>

Dù mang theo điều gì từ những trang này, hãy mang thật nhẹ. Lá số là bản đồ, còn người bước đi là bạn.`,
    ],
  },
};
