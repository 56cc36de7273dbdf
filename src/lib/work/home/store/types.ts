/** What each section of a store's home asks by. */
export interface StoreDay {
  stadiumId: number;
  /** "YYYY-MM-DD" */
  today: string;
  reloadKey: number;
}
