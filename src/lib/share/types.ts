export interface ShareContent {
  url: string;
  title: string;
  description?: string;
  /** Without one, the app's logo stands in. */
  coverUrl?: string | null;
  /** The same thing's page in the WeChat mini program, where it has one. */
  miniPath?: string;
}

export type MiniShareOutcome =
  'ok' | 'ok-default-cover' | 'native-false' | `error:${string}` | 'disabled' | 'no-mini-path' | 'timeline';

/** How the last WeChat share fared as a mini-program card, for the developer screen. */
export interface MiniShareResult {
  at: number;
  path: string;
  outcome: MiniShareOutcome;
}
