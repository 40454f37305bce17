export { default } from '@/home/agents/Feed';
