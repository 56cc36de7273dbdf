/** A browser sizes its cache itself. */
export async function setVideoCacheSize(_bytes: number): Promise<void> {}
