export { default } from '@/matching/result/RelationshipMatchResultScreen';
