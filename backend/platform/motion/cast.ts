/** The persons of the member who has everything: herself, her son, and her father, who has no report yet. */
export const MOTION_PERSON = { self: 1, child: 2, father: 3 } as const;

/** Some of her own analyses. */
export const ANALYSIS = { twoShots: 4, failed: 7, latest: 8 } as const;
