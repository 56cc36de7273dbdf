/** Opens the system's share sheet. False when there is none; what the user does in it is not reported. */
export type SystemShare = (title: string, message: string) => Promise<boolean>;

export interface ShareResult {
  action: string;
}

/** The share sheet, for a caller that counts what was sent. Null when there is none; it may fail. */
export type ShareMessage = (message: string) => Promise<ShareResult | null>;
