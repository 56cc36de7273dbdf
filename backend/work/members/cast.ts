/** Members of 晨光's 朝阳公园店, by the id of their file. */
export const MEMBER = {
  /** The advisor's: cards of every kind, courts paid by card, follow-ups and a full profile. */
  keen: { id: 201_001, name: '顾清妍', phone: '13910562208' },
  /** The same person as `keen`, once more under her work phone, with one card. */
  double: { id: 201_002, name: '顾女士', phone: '18611730945' },
  /** The advisor's: his only card, for lessons, has run out. */
  lapsed: { id: 201_003, name: '孟繁森', phone: '13601187352' },
  /** Nobody's, and without a card. */
  cardless: { id: 201_004, name: '乔一鸣', phone: '15810437761' },
  /** Another advisor's, who has asked for a new number for him. */
  colleagues: { id: 201_005, name: '崔立恒', phone: '18910264483' },
} as const;

/** The request for `MEMBER.colleagues`. */
export const PENDING_PHONE_CHANGE = { id: 1, newPhone: '18910264490' } as const;
