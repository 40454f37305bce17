import { Chat } from '@/home/history/Chat';
import { withAgents } from '@/home/withAgents';

export default withAgents(function ChatRoute() {
  return <Chat />;
});
