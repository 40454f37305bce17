// Packages with a native half that only store builds install, and what the app uses of them. Everywhere else they are
// missing: import them dynamically, inside a `try` that the bundler takes for "may be missing", and only after a look
// for the native half. `firebase.json` keeps Firebase silent until the app switches it on.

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
