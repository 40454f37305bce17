import { AiAgents } from '@/home/discovery/AiAgents';
import { withAgents } from '@/home/withAgents';

export default withAgents(AiAgents);
