import { networkReturn } from '@/platform/networkReturn';
import { onAppReturn } from './onAppReturn';

const listeners = new Set<() => void>();

/** Hears when what has failed may work again: the network is back, the server, or the user. Answers how to stop. */
export function listenForReturn(onReturn: () => void): () => void {
  listeners.add(onReturn);
  const stopListening = [networkReturn.listen(onReturn), onAppReturn(onReturn)];
  return () => {
    listeners.delete(onReturn);
    stopListening.forEach((stop) => stop());
  };
}

/** Who asks again for one thing that has failed means all of them, and who is answered may ask for the others, too. */
export const tryEverythingAgain = (): void => [...listeners].forEach((onReturn) => onReturn());
