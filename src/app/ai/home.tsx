export { default } from '@/chart/birth/CreateProfileScreen';
