// Scores are tenths of a star, 0 to 50. Prices are cents.

/** A venue as lists show it. */
export interface Venue {
  stadiumId: number;
  name: string;
  coverImage: string;
  address: string;
  lat: number;
  lon: number;
  ratingScore: number;
  minPrice: number;
  clubName: string;
  clubLogo: string;
  tags: unknown[];
  /** It sells online. */
  isAuthorized: boolean;
  reviewCount: number;
  districtName: string;
  distanceKm: number;
  bookableSpace: boolean;
  bookableCourse: boolean;
}

export interface StadiumReview {
  nickname: string;
  avatar: string;
  score: number;
  content: string;
  date: string;
  images: string[];
}

export interface StadiumDetail {
  id: number;
  name: string;
  coverImage: string;
  /** The cover first. */
  images: string[];
  description: string;
  address: string;
  tel: string;
  phone: string;
  ratingScore: number;
  reviewCount: number;
  envScore: number;
  serviceScore: number;
  priceScore: number;
  minPrice: number;
  maxPrice: number;
  courtCount: number;
  areaSqm: number;
  /** 1 indoor, 2 outdoor */
  indoorType: number;
  /** What it offers at all: courts, group plays, lessons. */
  supportSpace: boolean;
  supportPlay: boolean;
  supportEdu: boolean;
  /** What can be booked online now. */
  bookableSpace: boolean;
  bookableCourse: boolean;
  /** Empty until the backend has computed the two flags above. */
  bookableAt: string;
  clubId: number;
  businessId: number;
  clubName: string;
  clubLogo: string;
  isAuthorized: boolean;
  isVerified: boolean;
  isFollowed: boolean;
  tags: string[];
  /** The latest ones. */
  reviews: StadiumReview[];
}

/** Where a lesson or a group play takes place. */
export interface VenuePlace {
  stadiumName: string;
  address: string;
  lat: number;
  lon: number;
}

export interface AvailableSlot {
  id: number;
  spaceId: number;
  /** Set for several courts at once, which then share the name and the price. */
  spaceIds?: number[];
  spaceName: string;
  date: string;
  time: string;
  startTime: string;
  endTime: string;
  price: number;
}

export interface AvailableSpaceVenue {
  stadiumId: number;
  businessId: number;
  name: string;
  coverImage: string;
  address: string;
  lat: number;
  lon: number;
  ratingScore: number;
  minPrice: number;
  clubName: string;
  clubLogo: string;
  sportType: string;
  tags: unknown[];
  availableSpaceCount: number;
  availableSlots: AvailableSlot[];
}

export interface VenueSearchQuery {
  cityCode?: string;
  districtCode?: string;
  sportTypeId?: number;
  keyword?: string;
  lat?: number;
  lon?: number;
  distance?: number;
  sortBy?: string;
  page?: number;
  bookableOnly?: boolean;
}

export interface SearchArea {
  cityCode?: string;
  lat?: number;
  lon?: number;
}

/** What the searches for courts, lessons and group plays have in common. */
export interface MatchQuery extends SearchArea {
  mode?: string;
  sportTypeId?: number;
  keyword?: string;
  /** "YYYY-MM-DD" */
  date?: string;
  /** "HH:MM" */
  timeStart?: string;
  timeEnd?: string;
  /** Metres; for group plays, kilometres. */
  distance?: number;
  page?: number;
}

/** What a venue must have, by its codes. */
export interface VenueWishes {
  courtType: string;
  floorMaterial: string;
  amenities: string[];
  smartDevices: string[];
  liveEquipment: string[];
}

export interface SpaceSearchQuery extends MatchQuery, Partial<VenueWishes> {
  sortBy?: string;
}
