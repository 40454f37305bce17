// Only store builds install it, as the packages of optionalPackages.d.ts.
declare module 'react-native-wechat-lib' {
  type Sdk = import('@/platform/wechatSdk').WechatSdk;
  export const registerApp: Sdk['registerApp'];
  export const isWXAppInstalled: Sdk['isWXAppInstalled'];
  export const sendAuthRequest: Sdk['sendAuthRequest'];
}
