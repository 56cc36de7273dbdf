/** Folder names, from the app's own folder down. */
export type Folder = readonly string[];

/** Copies of picked files, which outlast the run of the app that picked them. */
export interface KeptFiles {
  has(folder: Folder, name: string): Promise<boolean>;
  /** Answers false when the source is gone. */
  copyInto(folder: Folder, name: string, sourceUri: string): Promise<boolean>;
  /** An address by which this run can show and upload the file. One that is missing has an address too. */
  locate(folder: Folder, name: string): Promise<string>;
  /** The name behind such an address; null for an address outside the folder. */
  nameAt(folder: Folder, uri: string): string | null;
  /** With all that is in it. */
  removeFolder(folder: Folder): Promise<void>;
}
