/** Answers as `work` does, and fails once `ms` have passed without an answer. */
export function withinTime<T>(
  ms: number,
  work: Promise<T>,
  complaint = `No answer within ${ms} ms`,
): Promise<T> {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const limit = new Promise<never>((_resolve, reject) => {
    timer = setTimeout(() => reject(new Error(complaint)), ms);
  });
  return Promise.race([work, limit]).finally(() => clearTimeout(timer));
}
