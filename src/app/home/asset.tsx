export { default } from '@/creations/list/MyContentScreen';
