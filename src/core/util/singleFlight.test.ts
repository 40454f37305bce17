import { SingleFlight } from './singleFlight';

const turn = () => new Promise((resolve) => setTimeout(resolve));

test('a single flight shares result and failure, then starts afresh', async () => {
  const flight = new SingleFlight<number>();
  let starts = 0;
  const start = async () => {
    const number = ++starts;
    await turn();
    if (number === 2) throw new Error('offline');
    return number;
  };
  expect(await Promise.all([flight.run(start), flight.run(start)])).toEqual([1, 1]);
  const failing = [flight.run(start), flight.run(start)];
  await expect(Promise.allSettled(failing)).resolves.toMatchObject([
    { status: 'rejected' },
    { status: 'rejected' },
  ]);
  expect(flight.isRunning).toBe(false);

  const left = flight.run(start);
  flight.forget();
  const fresh = flight.run(start);
  expect([await left, await fresh]).toEqual([3, 4]);
});
