// The seeded posts by name, for walks.

export const POST = {
  /** Three pictures by 风一样的老张, with twelve likes and three comments. */
  nightGame: 1,
  /** A clip by 上旋小王子. */
  rallyClip: 2,
  /** By `PEOPLE.regular`, who also has one that was rejected. */
  own: 3,
} as const;
