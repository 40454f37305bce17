import { SerialQueue } from './serialQueue';

const turn = () => new Promise((resolve) => setTimeout(resolve));

test('a serial queue keeps the order of the calls, also past a failure', async () => {
  const queue = new SerialQueue();
  const steps: string[] = [];
  const slow = queue.run(async () => {
    await turn();
    steps.push('slow');
    throw new Error('full');
  });
  const quick = queue.run(async () => steps.push('quick'));
  await expect(slow).rejects.toThrow('full');
  await quick;
  expect(steps).toEqual(['slow', 'quick']);
});
