/** A web page on the API base that shows a shared thing to anybody. */
export type SharePageUrl = string;

/** A page inside the WeChat mini program, with its query. */
export type MiniProgramPath = string;

export interface ShareContent {
  /** For the app itself, its App Store link. */
  url: SharePageUrl;
  title: string;
  description?: string;
  /** Without one, the app's logo stands in. */
  coverUrl?: string | null;
  /** Without one, no mini-program card is tried. */
  miniPath?: MiniProgramPath;
}

export type MiniShareOutcome =
  'ok' | 'ok-default-cover' | 'native-false' | `error:${string}` | 'disabled' | 'no-mini-path' | 'timeline';

/** How the last WeChat share fared as a mini-program card, for the developer screen. */
export interface MiniShareResult {
  at: number;
  path: string;
  outcome: MiniShareOutcome;
}
