import { hideAsync, preventAutoHideAsync } from 'expo-splash-screen';
import type { NativeSplash } from './nativeSplash';

export const nativeSplash: NativeSplash = { keep: preventAutoHideAsync, hide: hideAsync };
