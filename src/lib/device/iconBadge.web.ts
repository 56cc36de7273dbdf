/** A page has no icon to put a badge on. */
export async function setIconBadge(_count: number): Promise<void> {}
