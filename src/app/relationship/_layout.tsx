export { RelationshipMatchLayout as default } from '@/matching/RelationshipMatchLayout';
