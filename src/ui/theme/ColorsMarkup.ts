/** What rich text paints a span with, by the span's class: the elements, the stems' colour words, the ten gods. */
export const MARKDOWNHTML: Record<string, { color: string }> = {
  'text-wuxing-jin': { color: '#ecc058' }, // 金
  'text-wuxing-mu': { color: '#53c694' }, // 木
  'text-wuxing-shui': { color: '#5778bf' }, // 水
  'text-wuxing-huo': { color: '#df4848' }, // 火
  'text-wuxing-tu': { color: '#a17041' }, // 土
  'text-tiangan-qing': { color: '#47bb9d' }, // 青
  'text-tiangan-bi': { color: '#5cb66d' }, // 碧
  'text-tiangan-chi': { color: '#db5934' }, // 赤
  'text-tiangan-zi': { color: '#ac61bb' }, // 紫
  'text-tiangan-huang': { color: '#dfa54d' }, // 黄
  'text-tiangan-he': { color: '#be6e58' }, // 褐
  'text-tiangan-bai': { color: '#ffffff' }, // 白
  'text-tiangan-jin': { color: '#e6b131' }, // 金
  'text-tiangan-hei': { color: '#333333' }, // 黑
  'text-tiangan-lan': { color: '#5778bf' }, // 蓝
  'text-shishen-bijian': { color: '#b5c8e0' }, // 比肩
  'text-shishen-jecai': { color: '#d47264' }, // 劫财
  'text-shishen-shishen': { color: '#ffe18d' }, // 食神
  'text-shishen-shangguan': { color: '#cbe5ad' }, // 伤官
  'text-shishen-zhengcai': { color: '#e0bf4e' }, // 正财
  'text-shishen-piancai': { color: '#dec5e3' }, // 偏财
  'text-shishen-zhengguan': { color: '#6687cc' }, // 正官
  'text-shishen-qisha': { color: '#b78cbf' }, // 七杀
  'text-shishen-zhengyin': { color: '#f8beb5' }, // 正印
  'text-shishen-pianyin': { color: '#b78452' }, // 偏印
};
