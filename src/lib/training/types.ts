/** A store where the member holds cards. */
export interface TrainingStore {
  stadiumId: number;
  stadiumName: string;
  /** Empty for an entry of a business's own list of stores. */
  businessName: string;
}
