export { PrivacyPolicyScreen as default } from '@/me/settings/PolicyScreens';
