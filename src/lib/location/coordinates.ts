import type { Position } from './types';

const { PI, abs, atan2, cos, sin, sqrt } = Math;

const EARTH_DIAMETER_KM = 12742;
// The ellipsoid of GCJ-02.
const SEMI_MAJOR_AXIS = 6378245;
const ECCENTRICITY_SQUARED = 0.006693421622965943;

const radians = (degrees: number) => (degrees * PI) / 180;

export const isChinaCoord = ({ lat, lon }: Position) => lat >= 18 && lat <= 54 && lon >= 73 && lon <= 135;

/** The offset of GCJ-02 in metres, for a point `x` degrees east and `y` degrees north of 105°E 35°N. */
function gcjTransform(x: number, y: number) {
  const wave = (size: number, turns: number) => (size * sin(PI * turns) * 2) / 3;
  const shared = 0.1 * x * y + wave(20, 6 * x) + wave(20, 2 * x);
  const northWaves = wave(20, y) + wave(40, y / 3) + wave(160, y / 12) + wave(320, y / 30);
  const eastWaves = wave(20, x) + wave(40, x / 3) + wave(150, x / 12) + wave(300, x / 30);
  return {
    north: -100 + 2 * x + 3 * y + 0.2 * y * y + 0.2 * sqrt(abs(x)) + shared + northWaves,
    east: 300 + x + 2 * y + 0.1 * x * x + 0.1 * sqrt(abs(x)) + shared + eastWaves,
  };
}

/** From the coordinates of a GPS receiver to those of Chinese maps and of the backend. */
export function wgs84ToGcj02({ lat, lon }: Position): Position {
  if (lon < 72.004 || lon > 137.8347 || lat < 0.8293 || lat > 55.8271) return { lat, lon };
  const { north, east } = gcjTransform(lon - 105, lat - 35);
  const m = 1 - ECCENTRICITY_SQUARED * sin(radians(lat)) ** 2;
  const meridianRadius = (SEMI_MAJOR_AXIS * (1 - ECCENTRICITY_SQUARED)) / (m * sqrt(m));
  const parallelRadius = (SEMI_MAJOR_AXIS / sqrt(m)) * cos(radians(lat));
  return { lat: lat + north / radians(meridianRadius), lon: lon + east / radians(parallelRadius) };
}

type Coordinate = number | null | undefined;

/** The great-circle distance; 0 when any coordinate is missing. */
export function haversineKm(lat1: Coordinate, lon1: Coordinate, lat2: Coordinate, lon2: Coordinate): number {
  if (!lat1 || !lon1 || !lat2 || !lon2) return 0;
  const haversine = (degrees: number) => sin(radians(degrees) / 2) ** 2;
  const h = haversine(lat2 - lat1) + cos(radians(lat1)) * cos(radians(lat2)) * haversine(lon2 - lon1);
  return EARTH_DIAMETER_KM * atan2(sqrt(h), sqrt(1 - h));
}
