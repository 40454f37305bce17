export { HomeTabsLayout as default } from '@/shell/home/HomeTabsLayout';
