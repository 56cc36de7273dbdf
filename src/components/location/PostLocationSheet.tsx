import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  colors,
  font,
  Icon,
  radius,
  SearchBox,
  Sheet,
  spacing,
  textStyles,
  type IconName,
} from '@/components/ui';
import { CITIES, shortCityName } from '@/lib/location/cities';
import { postLocationAt, postLocationIn } from '@/lib/location/regions';
import { useLocationStore } from '@/lib/location/store';
import type { DistrictEntry, PostLocation } from '@/lib/location/types';
import { usePlaceSearch } from '@/lib/location/usePlaceSearch';

import { DistrictColumn } from './DistrictColumn';
import { AreaRow, Column, Columns } from './PickerColumns';
import { PlaceRows } from './PlaceRows';

/** Null is "show no place". */
type OnSelect = (location: PostLocation | null) => void;

interface PostLocationSheetProps {
  visible: boolean;
  onClose: () => void;
  onSelect: OnSelect;
}

/** Picks a place for something that is being written. The member's own location stays as it is. */
export function PostLocationSheet({ visible, onClose, onSelect }: PostLocationSheetProps) {
  const pick: OnSelect = (location) => {
    onSelect(location);
    onClose();
  };
  return (
    <Sheet visible={visible} onClose={onClose} title="添加地点" maxHeightRatio={0.86}>
      <PlacePicker onPick={pick} />
    </Sheet>
  );
}

/** Mounted only while the sheet is shown, so that every opening starts afresh. */
function PlacePicker({ onPick }: { onPick: OnSelect }) {
  const ownCity = useLocationStore((state) => state.city);
  const ownCode = useLocationStore((state) => state.cityCode);
  const ownDistrict = useLocationStore((state) => state.district);
  const [city, setCity] = useState(CITIES.find(({ code }) => code === ownCode) ?? CITIES[0]);
  const [query, setQuery] = useState('');
  const search = usePlaceSearch(query, city.name);

  const pickOwn = () =>
    onPick({ name: ownDistrict || shortCityName(ownCity), cityCode: ownCode, cityName: ownCity });
  const pickDistrict = (district: DistrictEntry | null) => onPick(postLocationIn(city, district));

  return (
    <>
      <View style={styles.chips}>
        {ownCode !== '' && <PlaceChip own icon="navigate" label={ownDistrict || ownCity} onPress={pickOwn} />}
        <PlaceChip icon="close-circle-outline" label="不显示位置" onPress={() => onPick(null)} />
      </View>
      <SearchBox query={query} placeholder={`搜索地点（${shortCityName(city.name)}）`} onChange={setQuery} />
      <Columns height={360}>
        {query.trim() ? (
          <Column label="搜索结果">
            <PlaceRows
              search={search}
              quote={query.trim()}
              onPick={(place) => onPick(postLocationAt(place, city))}
            />
          </Column>
        ) : (
          <>
            <Column label="城市" width={116} startRow={CITIES.indexOf(city)}>
              {CITIES.map((popular) => (
                <AreaRow
                  key={popular.code}
                  name={shortCityName(popular.name)}
                  selected={popular === city}
                  onPress={() => setCity(popular)}
                />
              ))}
            </Column>
            <DistrictColumn city={city} onPick={pickDistrict} />
          </>
        )}
      </Columns>
    </>
  );
}

interface PlaceChipProps {
  icon: IconName;
  label: string;
  own?: boolean;
  onPress: () => void;
}

function PlaceChip({ icon, label, own = false, onPress }: PlaceChipProps) {
  const color = own ? colors.primary : colors.inkSecondary;
  return (
    <Pressable role="button" onPress={onPress} style={[styles.chip, own && styles.ownChip]}>
      <Icon name={icon} size={14} color={color} />
      <Text numberOfLines={1} style={[styles.chipText, { color }]}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  chips: { flexDirection: 'row', gap: spacing.sm },
  chip: {
    height: 34,
    maxWidth: 180,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  ownChip: { backgroundColor: colors.primarySoft },
  chipText: { ...textStyles.detail, flexShrink: 1, fontWeight: font.weight.medium },
});
