// What lies below the app's scripts on a phone: the native halves of the packages, with a memory that outlives a launch.
import 'react-native-gesture-handler/jestSetup';
import webStreams from 'node:stream/web';
import type { NetworkState } from 'expo-network';
import { fitOut, messageSheets, sharingModules, viewShot } from './sharing';

export interface Device {
  storage: Map<string, string>;
  keychain: Map<string, string>;
  /** The link that opened the app. */
  link: string | null;
  linkListeners: Set<(event: { url: string }) => void>;
  isOnline: boolean;
  networkListeners: Set<(state: NetworkState) => void>;
  /** How often the way back led out of the app. */
  timesLeft: number;
}

// The library that looks at the screen leaves it standing between two tests.
process.env.RNTL_SKIP_AUTO_CLEANUP = 'true';

const world = globalThis as unknown as { device: Device; appConfig: object };
world.device = {
  storage: new Map(),
  keychain: new Map(),
  link: null,
  linkListeners: new Set(),
  isOnline: true,
  networkListeners: new Set(),
  timesLeft: 0,
};
const { device } = world;

// By these the packages know that they are on a phone.
Object.defineProperty(globalThis, 'navigator', { configurable: true, value: { product: 'ReactNative' } });
Object.assign(globalThis, { HermesInternal: {} });
// The back end, which runs here too, streams its answers.
Object.assign(globalThis, webStreams);

// Animations run on a thread of their own. What their code mentions is copied there, and what can't be copied ends the
// app: here the package's own code does it.
const mockCopy = () => ({ __serializableRef: true });
jest.mock('react-native-worklets', () => jest.requireActual('react-native-worklets/src/mock'));
jest.mock('react-native-worklets/src/WorkletsModule/NativeWorklets', () => ({
  WorkletsModule: new Proxy({}, { get: () => mockCopy }),
}));
jest.mock('react-native-reanimated', () => {
  const actual = jest.requireActual('react-native-reanimated');
  const memory = 'react-native-worklets/src/memory';
  const { createSerializable } = jest.requireActual(`${memory}/serializable.native`);
  const { serializableMappingCache } = jest.requireActual(`${memory}/serializableMappingCache.native`);
  /** Functions, or an object of them. */
  const copy = (code: unknown) => {
    const parts = typeof code === 'object' && code ? Object.values(code) : [code];
    for (const { __closure = {} } of parts.filter((part) => typeof part === 'function')) {
      Object.values(__closure).forEach((value) => createSerializable(value));
    }
  };
  const played = Object.create(actual);
  const runThere = [
    'useAnimatedStyle',
    'useAnimatedProps',
    'useAnimatedReaction',
    'useAnimatedScrollHandler',
  ];
  const sharedValues = ['makeMutable', 'useSharedValue', 'useDerivedValue', 'useAnimatedRef'];
  for (const name of [...runThere, ...sharedValues, 'withTiming', 'withSpring']) {
    const value = (...args: unknown[]) => {
      args.forEach(copy);
      const made = actual[name](...args);
      if (sharedValues.includes(name)) serializableMappingCache.set(made, mockCopy());
      return made;
    };
    Object.defineProperty(played, name, { value });
  }
  return played;
});

jest.mock('react-native/Libraries/ReactNative/RendererProxy', () => ({
  ...jest.requireActual('react-native/Libraries/ReactNative/RendererImplementation'),
  findNodeHandle: (view: unknown) => (view == null ? null : 1),
}));
jest.mock('react-native/Libraries/AppState/AppState', () => ({
  __esModule: true,
  default: { currentState: 'active', addEventListener: () => ({ remove() {} }) },
}));
jest.mock('react-native/Libraries/Linking/Linking', () => ({
  __esModule: true,
  default: {
    getInitialURL: async () => (globalThis as unknown as typeof world).device.link,
    canOpenURL: async () => true,
    openURL: async () => {},
    addEventListener: (_name: string, listener: never) => {
      const { linkListeners } = (globalThis as unknown as typeof world).device;
      linkListeners.add(listener);
      return { remove: () => linkListeners.delete(listener) };
    },
  },
}));
// The system tells how much of the screen is free once the view is there.
jest.mock('react-native-safe-area-context/lib/commonjs/specs/NativeSafeAreaProvider', () => {
  const { createElement, useEffect } = jest.requireActual('react');
  const insets = { top: 47, bottom: 34, left: 0, right: 0 };
  const nativeEvent = { insets, frame: { x: 0, y: 0, width: 390, height: 844 } };
  const Provider = ({ onInsetsChange, ...props }: { onInsetsChange(event: object): void }) => {
    'use no memo';
    useEffect(() => onInsetsChange({ nativeEvent }), [onInsetsChange]);
    return createElement(jest.requireActual('react-native').View, props);
  };
  return { __esModule: true, default: Provider };
});

jest.mock('@react-native/assets-registry/registry', () =>
  jest.requireActual('@react-native/assets-registry/registry'),
);
jest.mock('expo-file-system/legacy', () => jest.requireActual('expo-file-system/legacy'));
type Done = (error: null, answer?: unknown) => void;
const nothing = () => {};
const window = { width: 390, height: 844, scale: 3, fontScale: 1 };
const { default: modules } = jest.requireMock('react-native/Libraries/BatchedBridge/NativeModules');
modules.DeviceInfo.getConstants = () => ({ Dimensions: { window, screen: window } });
modules.DeviceEventManager = { invokeDefaultBackPressHandler: () => void (device.timesLeft += 1) };
modules.KeyboardController = Object.fromEntries(
  ['getConstants', 'setInputMode', 'setDefaultMode', 'dismiss', 'addListener', 'removeListeners'].map(
    (name) => [name, () => ({})],
  ),
);
const isIos = process.env.EXPO_OS === 'ios';
const scriptURL = isIos ? 'file:///mock/bundle/main.jsbundle' : 'assets://index.android.bundle';
const pictures = {
  prefetchImage: async () => true,
  getSize: async () => (isIos ? [1200, 800] : { width: 1200, height: 800 }),
};
const nativeModules = {
  DevSettings: { addListener: nothing, removeListeners: nothing },
  RNCWebViewModule: {},
  RNSVGSvgViewModule: {},
  RNSVGRenderableModule: {},
  RNViewShot: viewShot,
  ImageLoader: pictures,
  ImageViewManager: pictures,
  SourceCode: { getConstants: () => ({ scriptURL }), scriptURL },
  ...messageSheets,
};
for (const [name, value] of Object.entries(nativeModules)) {
  Object.defineProperty(modules, name, { configurable: true, value });
}
modules.RNCAsyncStorage = {
  multiGet: (keys: string[], done: Done) =>
    setImmediate(() =>
      done(
        null,
        keys.map((key) => [key, device.storage.get(key) ?? null]),
      ),
    ),
  multiSet: (pairs: [string, string][], done: Done) => {
    pairs.forEach(([key, value]) => device.storage.set(key, value));
    setImmediate(() => done(null));
  },
  multiRemove: (keys: string[], done: Done) => {
    keys.forEach((key) => device.storage.delete(key));
    setImmediate(() => done(null));
  },
  getAllKeys: (done: Done) => setImmediate(() => done(null, [...device.storage.keys()])),
};

const entry = (key: string, { keychainService = '' }) => `${keychainService}/${key}`;
/** For packages that load with the app, and are used on none of the roads. */
const whatever = new Proxy({}, { get: () => function () {} });
const expoModules: Record<string, object> = {
  ExponentConstants: { manifest: world.appConfig, executionEnvironment: 'standalone' },
  ExpoSecureStore: {
    getValueWithKeyAsync: async (key: string, options: object) =>
      device.keychain.get(entry(key, options)) ?? null,
    setValueWithKeyAsync: async (value: string, key: string, options: object) =>
      void device.keychain.set(entry(key, options), value),
    deleteValueWithKeyAsync: async (key: string, options: object) =>
      void device.keychain.delete(entry(key, options)),
  },
  ExpoLinking: { getLinkingURL: () => device.link },
  ExpoNetwork: {
    getNetworkStateAsync: async () => ({
      isConnected: device.isOnline,
      isInternetReachable: device.isOnline,
    }),
    addListener: (_name: string, listener: (state: NetworkState) => void) => {
      device.networkListeners.add(listener);
      return { remove: () => device.networkListeners.delete(listener) };
    },
  },
  ExpoApplication: { nativeApplicationVersion: '1.0.0', nativeBuildVersion: '1' },
  ExpoUpdates: { isEmbeddedLaunch: true, manifest: {}, addListener: () => ({ remove: nothing }) },
  ExpoSplashScreen: { preventAutoHideAsync: async () => true, hide: nothing, setOptions: nothing },
  ExpoImage: {
    Image: class {},
    prefetch: async () => true,
    clearMemoryCache: async () => true,
    clearDiskCache: async () => true,
  },
  ExpoHaptics: { impactAsync: async () => {}, performHapticsAsync: async () => {} },
  ExpoAppleAuthentication: { isAvailableAsync: async () => true },
  ExpoDevice: whatever,
  ExpoWebBrowser: whatever,
  ExponentImagePicker: whatever,
  ExpoMediaLibrary: whatever,
  ...sharingModules,
};

/** Each launch has modules of its own: they find the native halves again. */
export function plugIn() {
  const core = jest.requireMock('expo-modules-core');
  const others = core.requireOptionalNativeModule;
  core.requireOptionalNativeModule = (name: string) =>
    name === 'ExpoGo' ? null : (expoModules[name] ?? others(name));
  core.requireNativeModule = core.requireOptionalNativeModule;
  fitOut();
}
Object.assign(globalThis, { plugIn });
plugIn();
