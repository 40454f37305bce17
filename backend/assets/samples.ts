// What agents have made for the people of the seed. Each sample has a difficulty of its own for whoever shows it.
import type { Asset } from '../../src/creations/types';
import type { Phrase } from '../chart/words';
import { clipped, lateImages, lostImage, notes, yearBook } from './documents';

interface Sample extends Pick<Asset, 'type' | 'thumbnailUrl' | 'assetUrl'> {
  name: Phrase;
  /** The content, in a server locale. */
  write: (locale: string) => string;
}

const picture = (path: string) => `/files/assets/pictures/${path}.png`;
const showing = (path: string): Pick<Sample, 'write' | 'thumbnailUrl' | 'assetUrl'> => ({
  write: () => picture(path),
  thumbnailUrl: picture(`square/${path.split('/')[1]}`),
  assetUrl: picture(path),
});

export const SAMPLES = {
  /** The longest. */
  year: {
    type: 'ANNUAL_REPORT',
    name: ['2027年度报告', 'Annual report 2027', '2027年 年間レポート', '2027 연간 보고서', 'Báo cáo năm 2027'],
    write: yearBook,
  },
  /** Has boxes that scroll or cut off what they hold. */
  moving: {
    type: 'DOCUMENT',
    name: ['搬家吉日', 'Good days for moving house', '引っ越しの吉日', '이사 길일', 'Ngày tốt để chuyển nhà'],
    thumbnailUrl: picture('square/moving'),
    write: clipped,
  },
  /** Its pictures come when they are scrolled into view. */
  garden: {
    type: 'DOCUMENT',
    name: ['庭院风水', 'The garden, season by season', '庭の風水', '정원 풍수', 'Phong thủy sân vườn'],
    thumbnailUrl: picture('square/garden'),
    write: lateImages,
  },
  /** One of its pictures is gone. */
  teahouse: {
    type: 'DOCUMENT',
    name: ['茶馆起名', 'Names for a tea house', '茶館の名付け', '찻집 이름', 'Đặt tên quán trà'],
    write: lostImage,
  },
  /** Its file is gone, and so is its thumbnail. */
  colours: {
    type: 'DOCUMENT',
    name: ['本月幸运色', 'Lucky colours of the month', '今月のラッキーカラー', '이달의 행운색', 'Màu may mắn tháng này'],
    thumbnailUrl: '/files/assets/lost/colours.png',
    assetUrl: '/files/assets/lost/colours.png',
    write: notes,
  },
  /** Plain markdown, which the server also has as a PDF. */
  notes: {
    type: 'DOCUMENT',
    name: ['问事笔记', 'Notes on your question', '相談のメモ', '상담 노트', 'Ghi chú câu hỏi'],
    assetUrl: '/files/assets/notes.pdf',
    write: notes,
  },
  river: {
    type: 'PICTURE',
    name: ['山水平安图', 'Peace among mountains and water', '山水平安図', '산수 평안도', 'Sơn thủy bình an'],
    ...showing('tall/river'),
  },
  dawn: {
    type: 'PICTURE',
    name: ['日出东方', 'Dawn in the east', '東方の夜明け', '동쪽의 새벽', 'Bình minh phương Đông'],
    ...showing('wide/dawn'),
  },
} satisfies Record<string, Sample>;

export const SAMPLE_NAMES = Object.keys(SAMPLES) as (keyof typeof SAMPLES)[];

export const sampleNamed = (name: string): Sample | undefined =>
  (SAMPLES as Partial<Record<string, Sample>>)[name];
