import { addNetworkStateListener, getNetworkStateAsync, type NetworkState } from 'expo-network';
import type { NetworkReturn } from './networkReturn';

export const networkReturn: NetworkReturn = {
  listen(onReturn) {
    let reach: number | undefined;
    const subscription = addNetworkStateListener((state) => {
      const before = reach;
      reach = reachOf(state);
      // The first event may only tell how things are.
      if (before !== undefined && reach > before) onReturn();
    });
    // Android tells of changes alone.
    void getNetworkStateAsync().then(
      (state) => (reach ??= reachOf(state)),
      () => {},
    );
    return () => subscription.remove();
  },
  isAwaited: () =>
    getNetworkStateAsync().then(
      ({ isConnected }) => isConnected === false,
      () => false,
    ),
};

/** Android may never find out that the internet is there, behind a VPN for example: then the network alone must do. */
const reachOf = ({ isConnected, isInternetReachable }: NetworkState) =>
  Number(isConnected) + Number(isInternetReachable);
