export interface DistrictQuery {
  lat?: number;
  lon?: number;
  cityCode?: string;
  sportTypeId?: number;
}

export interface StadiumDistrict {
  code: string;
  name: string;
  lat: number;
  lon: number;
  stadiumCount: number;
  bookableCount: number;
  distanceKm: number;
}

export interface StadiumDistrictMap {
  imageUrl: string;
  /** The one with the most venues first. */
  districts: StadiumDistrict[];
}
