import { useEffect, useState, type ComponentType } from 'react';
import { fetchNumberingPlans, hasNumberingPlans } from './numberingPlans';

/** For screens that read phone numbers: a browser shows them as soon as it can do so. */
export function withNumberingPlans<Props extends object>(Screen: ComponentType<Props>) {
  // A browser that fetches the screen ahead gets the plans with it.
  fetchNumberingPlans().catch(() => undefined);

  return function ScreenWithNumberingPlans(props: Props) {
    const [isReady, setIsReady] = useState(hasNumberingPlans);
    useEffect(() => {
      if (isReady) return;
      fetchNumberingPlans().then(
        () => setIsReady(true),
        // For the error boundary, from where the user can try again.
        (error: unknown) =>
          setIsReady(() => {
            throw error;
          }),
      );
    }, [isReady]);
    return isReady ? <Screen {...props} /> : null;
  };
}
