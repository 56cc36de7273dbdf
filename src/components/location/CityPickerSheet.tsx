import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import {
  colors,
  HIT_SLOP_TEXT,
  Icon,
  Pressable,
  SearchBox,
  Sheet,
  spacing,
  textStyles,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { getAllCities, getRegionTree } from '@/lib/location/api';
import {
  findRegionByCityCode,
  openingSelection,
  orderProvinces,
  searchCities,
  type RegionSelection,
} from '@/lib/location/regions';
import { useLocationStore } from '@/lib/location/store';
import type { DistrictEntry, PlaceSuggestion, RegionCity } from '@/lib/location/types';
import { usePlaceSearch } from '@/lib/location/usePlaceSearch';
import { getProvinceCounts } from '@/lib/venue/countsApi';

import { Column, Columns } from './PickerColumns';
import { PlaceRows } from './PlaceRows';
import { RegionColumns } from './RegionColumns';

interface CityPickerSheetProps {
  visible: boolean;
  onClose: () => void;
}

/** Sets the place that the app searches around. Every pick goes straight into the location store. */
export function CityPickerSheet({ visible, onClose }: CityPickerSheetProps) {
  return (
    <Sheet visible={visible} onClose={onClose} title="选择城市" maxHeightRatio={0.86}>
      <CityPicker onClose={onClose} />
    </Sheet>
  );
}

/** Mounted only while the sheet is shown, so that every opening starts afresh. */
function CityPicker({ onClose }: { onClose: () => void }) {
  const cityCode = useLocationStore((state) => state.cityCode);
  const [query, setQuery] = useState('');
  const [browsed, setBrowsed] = useState<{ from: string; to: RegionSelection } | null>(null);

  const tree = useLoad(getRegionTree, []).data ?? [];
  const provinceCounts = useLoad(getProvinceCounts, []).data ?? {};
  const cityMatches = searchCities(useLoad(getAllCities, []).data ?? [], query);
  const placeSearch = usePlaceSearch(query);

  // If the store's city changes, the columns change with it.
  const selection = browsed?.from === cityCode ? browsed.to : openingSelection(tree, cityCode);
  const select = (to: RegionSelection) => setBrowsed({ from: cityCode, to });

  function showCity(city: RegionCity) {
    const region = findRegionByCityCode(tree, city.code);
    if (region) select(region);
    setQuery('');
  }

  function pickArea(area: RegionCity, district?: DistrictEntry | null) {
    const { setCity, setDistrict } = useLocationStore.getState();
    if (district) setDistrict(area.name, area.code, district.name, district.code, district.lat, district.lon);
    else setCity(area.name, area.code);
    onClose();
  }

  function pickPlace(place: PlaceSuggestion) {
    const { name = '', code = '' } = selection?.city ?? {};
    const { setPlace } = useLocationStore.getState();
    setPlace(place.title, place.cityName || name, place.cityCode || code, place.lat, place.lon);
    onClose();
  }

  return (
    <>
      <LocateRow onDone={onClose} />
      <SearchBox query={query} placeholder="搜索城市或地点（如 中关村、国家网球中心）" onChange={setQuery} />
      <Columns height={380}>
        {query === '' ? (
          <RegionColumns
            provinces={orderProvinces(tree, provinceCounts)}
            selection={selection}
            onSelect={select}
            onPick={pickArea}
          />
        ) : (
          <Column label="搜索结果">
            {cityMatches.length > 0 && <Text style={styles.section}>城市</Text>}
            {cityMatches.map((city) => (
              <Pressable key={city.code} role="button" onPress={() => showCity(city)} style={styles.city}>
                <Text style={styles.cityName}>{city.name}</Text>
                <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
              </Pressable>
            ))}
            <Text style={styles.section}>地点</Text>
            <PlaceRows search={placeSearch} quote={cityMatches.length > 0 ? '' : query} onPick={pickPlace} />
          </Column>
        )}
      </Columns>
    </>
  );
}

function LocateRow({ onDone }: { onDone: () => void }) {
  const locating = useLocationStore((state) => state.locating);
  const locate = useLocationStore((state) => state.locate);
  return (
    <Pressable
      role="button"
      hitSlop={HIT_SLOP_TEXT}
      onPress={() => locate(true).then(onDone)}
      style={styles.locate}
    >
      <Icon name="navigate" size={16} color={colors.primary} />
      <Text style={styles.locateText}>{locating ? '定位中…' : '使用当前定位'}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  locate: { height: 30, flexDirection: 'row', alignItems: 'center', gap: 6 },
  locateText: { ...textStyles.subtitle, color: colors.primary },
  section: { ...textStyles.captionFaint, paddingTop: spacing.sm },
  city: { height: 44, flexDirection: 'row', alignItems: 'center' },
  cityName: { ...textStyles.body, flex: 1 },
});
