export { default } from '@/me/settings/AboutUsScreen';
