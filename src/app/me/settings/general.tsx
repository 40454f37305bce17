export { default } from '@/me/settings/GeneralSettingsScreen';
