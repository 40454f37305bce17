declare module 'react-native-web' {
  /** An element of the page with properties and styles as React Native writes them, and nothing around it. */
  export function unstable_createElement(name: string, props: object): import('react').ReactElement;
}
