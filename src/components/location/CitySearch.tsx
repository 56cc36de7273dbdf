import { StyleSheet, View } from 'react-native';

import { Chip, ChipRow, colors, SearchBox, spacing } from '@/components/ui';
import type { CityOption } from '@/lib/location/cityFilter';

interface CitySearchProps {
  placeholder: string;
  keyword: string;
  onKeyword: (keyword: string) => void;
  cities: readonly CityOption[];
  city: string;
  onCity: (code: string) => void;
}

/** The head of a short list of people: a search box over a chip for each city. */
export function CitySearch({ placeholder, keyword, onKeyword, cities, city, onCity }: CitySearchProps) {
  return (
    <View>
      <SearchBox
        query={keyword}
        placeholder={placeholder}
        maxLength={30}
        onChange={onKeyword}
        style={styles.box}
      />
      <ChipRow role="group" aria-label="城市">
        {cities.map(({ label, code }) => (
          <Chip key={code} size="sm" label={label} selected={code === city} onPress={() => onCity(code)} />
        ))}
      </ChipRow>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginTop: 0, marginBottom: spacing.md, backgroundColor: colors.surface },
});
