import { TabsNameEnum } from '@/bazi/Bazi';

/** The tab that an address asks for. One from a web link may name any. */
export const initialTab = (wanted: unknown): TabsNameEnum =>
  Object.values(TabsNameEnum).find((tab) => tab === wanted) ?? TabsNameEnum.BasicInfo;
