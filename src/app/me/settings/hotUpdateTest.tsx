export { default } from '@/me/settings/HotUpdateTest';
