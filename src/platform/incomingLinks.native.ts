import { Linking } from 'react-native';
import type { IncomingLinks } from './incomingLinks';

export const incomingLinks: IncomingLinks = {
  first: () => Linking.getInitialURL(),
  listen: (onLink) => {
    const subscription = Linking.addEventListener('url', ({ url }) => onLink(url));
    return () => subscription.remove();
  },
};
