import { act, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { useBootstrapStore } from '@/auth/useBootstrapStore';
import { useAgentsStore } from '@/chat/engine/useAgentsStore';
import { apiService } from '@/core/http/ApiService';
import { withAgents } from './withAgents';

const AgentsPage = withAgents(() => <Text>{useAgentsStore(({ listData }) => listData[0]?.name)}</Text>);

test('a page of agents that opens without the home screen has them too, once the start is over', async () => {
  const answer = { data: { code: 1, data: { results: [{ id: 'yue', name: 'Yue' }] } } };
  const post = jest.spyOn(apiService.getHttpClient(), 'post').mockResolvedValue(answer as never);
  render(<AgentsPage />);
  await act(async () => {});
  expect(post).not.toHaveBeenCalled();
  act(() => useBootstrapStore.setState({ preprocessingComplete: true }));
  expect(await screen.findByText('Yue')).toBeTruthy();

  render(<AgentsPage />);
  await act(async () => {});
  expect(post).toHaveBeenCalledTimes(1);
});
