export { default } from '@/almanac/AlmanacScreen';
