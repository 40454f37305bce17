import { Chat } from '@/home/history/Chat';

export default function ChatRoute() {
  return <Chat />;
}
