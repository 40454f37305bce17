// Packages with a native half that only store builds install, and what the app uses of them. Everywhere else they are
// missing: import them only after a look for the native half, and with `await` inside a `try`. The bundler takes that
// for "may be missing", and a missing package throws before there is a promise to catch. `firebase.json` keeps Firebase
// silent until the app switches it on.

declare module '@react-native-firebase/analytics' {
  export function getAnalytics(): import('@/platform/firebaseAnalytics').FirebaseAnalytics;
}

declare module 'expo-store-review' {
  export function isAvailableAsync(): Promise<boolean>;
  export function hasAction(): Promise<boolean>;
  export function requestReview(): Promise<void>;
}

declare module 'expo-tracking-transparency' {
  export function requestTrackingPermissionsAsync(): Promise<unknown>;
}

declare module 'singular-react-native' {
  export const Singular: import('@/platform/singularSdk').SingularSdk['Singular'];
  export const SingularConfig: import('@/platform/singularSdk').SingularSdk['SingularConfig'];
}

declare module 'react-native-wechat-lib' {
  type Sdk = import('@/platform/wechatSdk').WechatSdk;
  export const registerApp: Sdk['registerApp'];
  export const isWXAppInstalled: Sdk['isWXAppInstalled'];
  export const sendAuthRequest: Sdk['sendAuthRequest'];
  export const shareWebpage: Sdk['shareWebpage'];
}
