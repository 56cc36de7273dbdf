/** What the over-the-air service says of the code that is running. */
export interface RunningUpdate {
  updateId: string | null;
  /** ISO 8601 */
  createdAt: string | null;
  isEmbedded: boolean;
  isEnabled: boolean;
  channel: string | null;
  runtimeVersion: string | null;
}

export interface UpdateService {
  running: RunningUpdate;
  /** Fetches a newer update when there is one. Answers whether there was: it runs from the next start. */
  downloadNewer(): Promise<boolean>;
  /** Starts the app's code anew, in the newest version that is here. */
  restart(): Promise<void>;
}
