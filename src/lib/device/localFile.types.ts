/** A file on the device, ready to be sent. */
export interface LocalFile {
  /** In bytes; 0 when unknown. */
  size: number;
  appendTo(form: FormData, field: string, fileName: string): void;
}

/** Answers null when there is no such file. */
export type OpenLocalFile = (uri: string) => Promise<LocalFile | null>;
