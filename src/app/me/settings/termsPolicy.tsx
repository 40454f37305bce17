export { TermsPolicyScreen as default } from '@/me/settings/PolicyScreens';
