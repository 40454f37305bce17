export { AiAgents as default } from '@/home/discovery/AiAgents';
