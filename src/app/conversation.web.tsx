export { default } from '@/chat/gallery/ListGallery';
