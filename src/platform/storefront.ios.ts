import { requireOptionalNativeModule } from 'expo';

interface PurchaseModule {
  getStorefront(): Promise<string>;
}

export const storefrontCountry = async (): Promise<string | undefined> =>
  requireOptionalNativeModule<PurchaseModule>('ExpoIap')?.getStorefront();
