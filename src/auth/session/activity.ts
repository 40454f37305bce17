import { create } from 'zustand';

/** How many sign-ins and sign-outs are running that screens should show. */
export const useAuthActivity = create<{ running: number }>()(() => ({ running: 0 }));

/** With a delay, a task that ends sooner is not shown at all. */
export async function showActivity<T>(task: () => Promise<T>, delayMs = 0): Promise<T> {
  let isShown = false;
  const show = () => {
    isShown = true;
    count(1);
  };
  const timer = delayMs > 0 ? setTimeout(show, delayMs) : show();
  try {
    return await task();
  } finally {
    if (timer) clearTimeout(timer);
    if (isShown) count(-1);
  }
}

const count = (step: number) => useAuthActivity.setState(({ running }) => ({ running: running + step }));
