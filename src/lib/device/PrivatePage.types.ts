/** A live web page for somebody who is handed the device. It shares nothing with the app. Fills its parent. */
export interface PrivatePageProps {
  url: string;
  /** What a screen reader calls it. */
  label: string;
  /** It did not load, or came with an error status. */
  onFailed: () => void;
}
