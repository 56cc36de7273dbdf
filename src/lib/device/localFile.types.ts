/** A file on the device, ready to be sent. */
export interface LocalFile {
  /** Such as "image/png". */
  type: string;
  /** In bytes; 0 when unknown. */
  size: number;
  appendTo(form: FormData, field: string, fileName: string): void;
  /**
   * Posts a form with the file as its last part, straight from the disk and under the name it has there.
   * Answers the reply's status. A browser has no need of it: it streams the files of any form.
   */
  postFromDisk?(
    url: string,
    fields: Record<string, string>,
    field: string,
    signal: AbortSignal,
  ): Promise<number>;
}

/** Answers null when there is no such file. */
export type OpenLocalFile = (uri: string) => Promise<LocalFile | null>;
