export type CodeType = 'qr' | 'code128' | 'code39' | 'ean13';

/** The back camera, reading codes for as long as it is drawn. Fills its parent. */
export interface CodeCameraProps {
  types: CodeType[];
  /** Called again and again while a code is in sight. */
  onCode: (content: string) => void;
  onFailed: () => void;
}

export interface CameraDoor {
  canScanCodes(): boolean;
  /** Asks unless it was granted before. Rejects when there is no way to ask. */
  askForCamera(): Promise<{ granted: boolean; canAskAgain: boolean }>;
  /** Null where an app cannot lead to its own settings. */
  openSettings: (() => Promise<void>) | null;
}
