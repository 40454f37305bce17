/** For tests of work whose answers come late: a call that waits until the test settles it, the oldest first. */
export function answerByHand<A extends unknown[], T>() {
  const asked: A[] = [];
  const waiting: { resolve(answer: T): void; reject(error: unknown): void }[] = [];
  const next = () => {
    const call = waiting.shift();
    if (!call) throw new Error('Nobody has asked');
    return call;
  };
  return {
    asked,
    call: (...given: A): Promise<T> => {
      asked.push(given);
      return new Promise((resolve, reject) => waiting.push({ resolve, reject }));
    },
    answer: (answer: T) => next().resolve(answer),
    fail: (error: unknown) => next().reject(error),
  };
}
