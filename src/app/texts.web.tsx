export { default } from '@/rich-text/gallery/TextGallery';
