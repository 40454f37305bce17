export { default } from '@/me/settings/ChangeLanguage';
