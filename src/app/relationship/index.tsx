export { default } from '@/matching/list/RelationshipMatchScreen';
