import { requireOptionalNativeModule } from 'expo';

interface CarrierPageOptions {
  title: string;
  slogan: string;
  termsUrl: string;
  privacyUrl: string;
  primaryColor: string;
  privacyChecked: boolean;
  timeoutMs: number;
}

export interface OneTapModule {
  init(key: string): Promise<{ code: string }>;
  prefetch(timeoutMs: number): Promise<unknown>;
  /** Shows the carrier's page above the app, and answers what the member did there. */
  login(options: CarrierPageOptions): Promise<{ code: string; token?: string }>;
  close(): Promise<void> | void;
}

/** The carriers' number authentication. Null in a browser and in a build made without it. */
export const oneTapModule = requireOptionalNativeModule<OneTapModule>('AliyunOneTap');
