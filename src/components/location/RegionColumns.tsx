import { useLoad } from '@/lib/load/useLoad';
import {
  areaName,
  byCount,
  isSingleCityRegion,
  selectProvince,
  withVenueCount,
  type RegionSelection,
} from '@/lib/location/regions';
import { useLocationStore } from '@/lib/location/store';
import type { DistrictEntry, RegionCity, RegionProvince } from '@/lib/location/types';
import { cityCountFromMap, countWithin } from '@/lib/venue/counts';
import { getStadiumCityCounts, getStadiumLocationCounts } from '@/lib/venue/countsApi';

import { DistrictColumn } from './DistrictColumn';
import { AreaRow, Column, ColumnHint, ColumnSpinner } from './PickerColumns';

const PROVINCE_WIDTH = 74;

interface Actions {
  onSelect: (selection: RegionSelection) => void;
  /** A whole province or city, or one district of a city. */
  onPick: (area: RegionCity, district?: DistrictEntry | null) => void;
}

interface RegionColumnsProps extends Actions {
  provinces: RegionProvince[];
  /** Null until the provinces have arrived. */
  selection: RegionSelection | null;
}

export function RegionColumns({ provinces, selection, onSelect, onPick }: RegionColumnsProps) {
  return (
    <>
      <Column
        key={provinces.length}
        label="省份"
        width={PROVINCE_WIDTH}
        startRow={provinces.findIndex((province) => province === selection?.province)}
      >
        {!selection && <ColumnSpinner />}
        {provinces.map((province) => (
          <AreaRow
            key={province.code}
            name={areaName(province.name)}
            selected={province === selection?.province}
            onPress={() => onSelect(selectProvince(province))}
          />
        ))}
      </Column>
      {selection && !isSingleCityRegion(selection.province) && (
        <CityColumn key={selection.province.code} {...selection} onSelect={onSelect} onPick={onPick} />
      )}
      {selection?.city ? (
        <CountedDistricts city={selection.city} onPick={onPick} />
      ) : (
        <Column label="区县" share={1.4}>
          <ColumnHint text="请选择城市" />
        </Column>
      )}
    </>
  );
}

function CityColumn({ province, city: selected, onSelect, onPick }: RegionSelection & Actions) {
  const isWholeProvince = useLocationStore((state) => state.cityCode === province.code);
  const counts = useLoad(() => getStadiumCityCounts(province.code), [province.code]).data ?? {};
  const countOf = (city: RegionCity) => cityCountFromMap(city.code, counts);
  const cities = byCount(province.cities, countOf);

  return (
    <Column label="城市" startRow={cities.findIndex((city) => city === selected) + 1}>
      <AreaRow
        name={withVenueCount(`全${areaName(province.name)}`, countWithin(counts))}
        selected={isWholeProvince}
        onPress={() => onPick(province)}
      />
      {cities.map((city) => (
        <AreaRow
          key={city.code}
          name={withVenueCount(areaName(city.name), countOf(city))}
          selected={city === selected}
          onPress={() => onSelect({ province, city })}
        />
      ))}
    </Column>
  );
}

function CountedDistricts({ city, onPick }: { city: RegionCity; onPick: Actions['onPick'] }) {
  const counts = useLoad(() => getStadiumLocationCounts(city.code), [city.code]);
  const checkedCode = useLocationStore((state) =>
    state.cityCode === city.code ? state.districtCode : undefined,
  );
  return (
    <DistrictColumn
      city={city}
      counts={counts.data}
      checkedCode={checkedCode}
      onPick={(district) => onPick(city, district)}
    />
  );
}
