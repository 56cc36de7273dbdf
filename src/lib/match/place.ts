import { districtToCityCode } from '@/lib/location/cities';
import type { PostLocation } from '@/lib/location/types';
import type { SearchArea } from '@/lib/venue/types';

/** Where a form with a place of its own searches. The member's position is used only within their own city. */
export function searchAreaOf(place: PostLocation | null, own: Required<SearchArea>): Required<SearchArea> {
  // A place that was searched for carries its district's code.
  const cityCode = districtToCityCode(place?.cityCode ?? '') || own.cityCode;
  const { lat, lon } = cityCode === own.cityCode ? own : { lat: 0, lon: 0 };
  return { cityCode, lat: place?.lat ?? lat, lon: place?.lon ?? lon };
}
