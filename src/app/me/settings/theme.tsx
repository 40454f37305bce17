export { default } from '@/me/settings/ThemeScreen';
