import { useLoad } from '@/lib/load/useLoad';
import { getDistricts } from '@/lib/location/api';
import { areaName, byCount, venueCountText } from '@/lib/location/regions';
import type { DistrictEntry, RegionCity } from '@/lib/location/types';
import type { LocationCounts } from '@/lib/venue/counts';

import { AreaRow, Column, ColumnSpinner } from './PickerColumns';

interface DistrictColumnProps {
  city: RegionCity;
  counts?: LocationCounts | null;
  /** The code of the district to check; empty for the whole city, absent for none. */
  checkedCode?: string;
  /** Null for the whole city. */
  onPick: (district: DistrictEntry | null) => void;
}

export function DistrictColumn({ city, counts, checkedCode, onPick }: DistrictColumnProps) {
  const districts = useLoad(() => getDistricts(city.code), [city.code]);
  const countOf = ({ code }: DistrictEntry) => counts?.districts[code] ?? 0;

  return (
    <Column key={city.code} label="区县" share={1.4}>
      <AreaRow
        name={`全${areaName(city.name)}`}
        count={venueCountText(counts?.cityCount)}
        checked={checkedCode === ''}
        onPress={() => onPick(null)}
      />
      {districts.loading && <ColumnSpinner />}
      {byCount(districts.data ?? [], countOf).map((district) => (
        <AreaRow
          key={district.code}
          name={district.name}
          count={venueCountText(countOf(district))}
          checked={checkedCode === district.code}
          onPress={() => onPick(district)}
        />
      ))}
    </Column>
  );
}
