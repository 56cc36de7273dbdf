/** The persons of the member who has everything: herself, her son, and her father, who has no report yet. */
export const MOTION_PERSON = {
  self: 183_920_475_610_238,
  child: 240_571_938_264_107,
  father: 127_648_305_917_452,
} as const;

/** Some of her own analyses. */
export const ANALYSIS = {
  twoShots: 205_837_164_920_573,
  failed: 158_294_607_315_846,
  latest: 269_413_750_862_091,
} as const;
