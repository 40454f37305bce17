export { default } from '@/auth/account/AccountSettingsScreen';
