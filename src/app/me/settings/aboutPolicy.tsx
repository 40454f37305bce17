export { AboutPolicyScreen as default } from '@/me/settings/PolicyScreens';
