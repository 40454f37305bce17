export { default } from '@/home/agents/AgentDetail';
