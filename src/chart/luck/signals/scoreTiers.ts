interface ScoreTier {
  /** The highest score that belongs to it. */
  upTo: number;
  name: string;
  ground: string;
  text: string;
}

const TIERS: readonly ScoreTier[] = [
  { upTo: 10, name: '能量谷底', ground: '#e2e8f0', text: '#475569' },
  { upTo: 20, name: '养精蓄锐', ground: '#e7e5e4', text: '#57534e' },
  { upTo: 30, name: '步步为营', ground: '#e0f2fe', text: '#0369a1' },
  { upTo: 40, name: '平稳过渡', ground: '#cffafe', text: '#0e7490' },
  { upTo: 50, name: '蓄势待发', ground: '#ccfbf1', text: '#0f766e' },
  { upTo: 60, name: '渐入佳境', ground: '#dcfce7', text: '#15803d' },
  { upTo: 70, name: '稳中有升', ground: '#ecfccb', text: '#65a30d' },
  { upTo: 80, name: '如鱼得水', ground: '#fef3c7', text: '#b45309' },
  { upTo: 90, name: '势如破竹', ground: '#fed7aa', text: '#c2410c' },
  { upTo: 100, name: '紫气东来', ground: '#fae8ff', text: '#7c2d12' },
];

/** Levels end at whole points; what lies between two belongs to the higher one. */
export const getTier = (score: number): ScoreTier | undefined => TIERS.find(({ upTo }) => score <= upTo);
