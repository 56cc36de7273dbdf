export interface Result {
  entryId: number;
  title: string;
  date: string;
  group: string;
  /** 1 is the winner. */
  place: number;
  placementLabel: string;
  points: number;
  /** Null for a tournament that a member runs. */
  businessId: number | null;
}

export interface Career {
  /** The latest first. */
  results: Result[];
  entries: { entryId: number; title: string; group: string; progressLabel: string }[];
}

export const careerOf = (_memberId: number): Career => ({ results: [], entries: [] });
