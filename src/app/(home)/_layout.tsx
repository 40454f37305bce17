export { TabLayout as default } from '@/shell/home/HomeLayout';
