export { default } from '@/matching/create/CreateRelationshipMatchScreen';
