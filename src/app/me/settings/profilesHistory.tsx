export { default } from '@/profiles/list/AITab';
