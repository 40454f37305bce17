import { networkReturn } from '@/platform/networkReturn';
import { onAppReturn } from './onAppReturn';

/** Hears when what has failed may work again: the network is back, or the user is. Answers how to stop. */
export function listenForReturn(onReturn: () => void): () => void {
  const stopListening = [networkReturn.listen(onReturn), onAppReturn(onReturn)];
  return () => stopListening.forEach((stop) => stop());
}
