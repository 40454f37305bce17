import type { Words } from '.';

export const vi: Words = {
  agents: {
    quilmar: {
      name: 'Quilmar',
      description: 'Cùng bạn đọc lá số bằng lời lẽ dễ hiểu',
      signature: 'Mỗi lá số có một thời tiết riêng.',
      bio: 'Từ Tứ Trụ đến vận của từng giờ, Quilmar đều giải thích rõ ràng, không úp mở. Bạn có thể mang đến một câu hỏi, một hồ sơ, hay chỉ là một ngày không vui.',
      roles: ['Bát Tự', 'Lời khuyên hằng ngày'],
      skills: [
        { name: 'Luận giải lá số', brief: 'Tứ Trụ nói gì về bạn, và điều gì vẫn do bạn chọn' },
        { name: 'Chu kỳ vận', brief: 'Năm nào thuận đà, năm nào cần kiên nhẫn' },
      ],
      startPrompts: [
        'Nhật chủ của tôi nói lên điều gì?',
        'Tháng này tôi cần lưu ý điều gì?',
        'Công việc nào hợp với lá số của tôi?',
        'Vì sao dạo này tôi thấy bế tắc?',
      ],
    },
    time: {
      name: 'Trợ lý tìm giờ sinh',
      description: 'Tìm giờ sinh từ những sự kiện trong đời bạn',
      signature: 'Cuộc đời bạn vẫn nhớ giờ ấy.',
      bio: 'Nhiều người không biết chính xác giờ sinh của mình. Từ vài bước ngoặt trong đời bạn, trợ lý sẽ tìm ra giờ phù hợp nhất.',
      roles: ['Giờ sinh'],
    },
    wuxing: {
      name: 'Trợ lý tìm hỷ dụng thần',
      description: 'Tìm những hành nâng đỡ bạn',
      signature: 'Biết mình thiếu gì là bắt đầu cân bằng.',
      bio: 'Cân đo Mộc, Hỏa, Thổ, Kim, Thủy trong lá số, cho bạn biết hành nào có lợi và cách đưa chúng vào cuộc sống hằng ngày.',
      roles: ['Ngũ hành'],
    },
    yue: {
      name: 'Nguyệt',
      description: 'Chuyện tình cảm, gia đình và bạn bè',
      signature: 'Hai lá số, một cuộc trò chuyện.',
      bio: 'Nguyệt lớn lên phía trên tiệm mai mối của bà ngoại và đã nghe đủ mọi chuyện tình. Cô so lá số thật dịu dàng, và không bao giờ bảo bạn phải rời xa ai.',
      roles: ['Các mối quan hệ', 'Gia đình'],
      skills: [
        { name: 'Hợp tuổi', brief: 'Hai lá số gặp nhau ở đâu, và va chạm ở đâu' },
        { name: 'Đào hoa', brief: 'Khi nào dễ gặp người mới' },
      ],
      startPrompts: [
        'Lá số của chúng tôi có hợp nhau không?',
        'Khi nào tôi có thể gặp được người phù hợp?',
        'Làm sao để hòa hợp với mẹ hơn?',
      ],
    },
    shan: {
      name: 'Sơn',
      description: 'Chuyện công việc, tiền bạc và quyết định lớn',
      signature: 'Xem nền trước, dựng nhà sau.',
      bio: 'Sơn từng làm trắc địa trước khi đọc lá số, và đến giờ vẫn đo hai lần. Anh xem lá số của bạn gánh được gì rồi mới bàn chuyện xây cao đến đâu.',
      roles: ['Sự nghiệp', 'Tài lộc'],
      skills: [
        { name: 'Hướng nghề nghiệp', brief: 'Công việc nào tiếp sức cho bạn thay vì làm bạn cạn sức' },
        { name: 'Thời điểm', brief: 'Khi nào nên đi, khi nào nên ký, khi nào nên chờ' },
      ],
      startPrompts: [
        'Năm nay tôi có nên đổi việc không?',
        'Theo lá số, tôi nên quản lý tiền bạc thế nào?',
        'Bây giờ có phải lúc tốt để tự kinh doanh không?',
      ],
    },
  },
  skills: {
    today: { label: 'Hôm nay vận trình của tôi thế nào?' },
    goodDay: { label: 'Chọn ngày tốt', placeholder: 'Ngày để làm gì? Ví dụ: chuyển nhà vào tháng 10' },
    liuyao: { label: 'Quẻ Lục Hào', placeholder: 'Bạn muốn hỏi điều gì? Mỗi lần một việc' },
    childName: {
      label: 'Đặt tên cho con',
      description: 'Những cái tên hợp với lá số của bé.\\nViệc này mất vài phút.',
      profile: 'Hồ sơ của bé',
      style: 'Phong cách',
      classic: 'Truyền thống',
      modern: 'Hiện đại',
      wishes: 'Mong muốn',
      wishesPlaceholder: 'Chữ muốn dùng hoặc muốn tránh',
      surname: 'Họ',
      surnamePlaceholder: 'Như trong giấy khai sinh',
      pictures: 'Ảnh gia đình',
      names: 'Những tên bạn đã thích',
    },
  },
};
