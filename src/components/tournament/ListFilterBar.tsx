/*
 * Narrows a tournament list by city, search text, series, tab, sport, project and status. The
 * parent owns the filters: a control sends it a whole new set through onChange, and the choice
 * shows once that set comes back as a prop. The city takes another path, as it is read from the
 * location store and its picker is given no handler for the choice. The only state kept here is
 * which sheet is open.
 */
import { useState, type ComponentProps } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { CityPickerSheet } from '@/components/location/CityPickerSheet';
import {
  Chip,
  ChipGroup,
  ChipRow,
  colors,
  Icon,
  SearchBox,
  Sheet,
  spacing,
  TabRow,
  textStyles,
} from '@/components/ui';
import { shortCityName } from '@/lib/location/cities';
import { useLocationStore } from '@/lib/location/store';
import { SPORTS } from '@/lib/sports/catalogue';
import {
  filterSummary,
  TOURNAMENT_PROJECTS,
  TOURNAMENT_SERIES,
  TOURNAMENT_STATUSES,
  TOURNAMENT_TABS,
  withStatus,
  type ListFilters,
} from '@/lib/tournament/filters';

import { SearchRow } from './TopBar';

/**
 * Built once at load, because the source lists are constants; the option controls want value where
 * the lists have key.
 */
const TABS = TOURNAMENT_TABS.map(({ key, label }) => ({ value: key, label }));
const PROJECTS = TOURNAMENT_PROJECTS.map(({ key, label }) => ({ value: key, label }));
/**
 * The value 0 stands for all sports, so no entry in the catalogue may use 0 as its id.
 */
const SPORT_OPTIONS = [
  { value: 0, label: '全部运动' },
  ...SPORTS.map(({ id, name }) => ({ value: id, label: name })),
];

interface ListFilterBarProps {
  /**
   * Typed from SearchBox itself, so a change to those two props shows up here at compile time. The
   * placeholder is set below, after the spread.
   */
  search: Pick<ComponentProps<typeof SearchBox>, 'query' | 'onChange'>;
  filters: ListFilters;
  /**
   * Receives the complete filters rather than the changed field, so the parent can put them in
   * place of the old ones.
   */
  onChange: (filters: ListFilters) => void;
}

/**
 * Choosing another tab also sets the status back to 0: a status of 3 is dropped while series,
 * sport and project stay. A status is chosen through withStatus instead of a plain spread, so any
 * rule that ties it to other filters belongs there.
 */
export function ListFilterBar({ search, filters, onChange }: ListFilterBarProps) {
  // Without a city name the button reads 定位, and its spoken label uses the same word.
  const place = useLocationStore((state) => shortCityName(state.city) || '定位');
  // One value for both sheets, so they can't be open at the same time.
  const [sheet, setSheet] = useState<'city' | 'filters' | null>(null);
  const close = () => setSheet(null);

  // Chips in the filter sheet act at once, so closing it neither applies nor undoes anything. The
  // summary on the button comes from the same filters and follows each change.
  return (
    <>
      <SearchRow>
        <View style={styles.row}>
          <Pressable
            role="button"
            aria-label={`选择城市，当前${place}`}
            onPress={() => setSheet('city')}
            style={styles.city}
          >
            <Icon name="location" size={15} color={colors.primary} />
            <Text numberOfLines={1} style={styles.cityName}>
              {place}
            </Text>
            <Icon name="chevron-down" size={13} color={colors.inkTertiary} />
          </Pressable>
          <View style={styles.fill}>
            <SearchBox {...search} placeholder="输入赛事、选手进行查询" />
          </View>
        </View>
      </SearchRow>
      <ChipRow inset={spacing.lg} style={styles.series}>
        {TOURNAMENT_SERIES.map(({ code, label }) => (
          <Chip
            key={code}
            size="sm"
            label={label}
            selected={code === filters.series}
            onPress={() => onChange({ ...filters, series: code })}
          />
        ))}
      </ChipRow>
      <TabRow
        scrolls
        options={TABS}
        value={filters.tab}
        onChange={(tab) => onChange({ ...filters, tab, status: 0 })}
      />
      <Pressable
        role="button"
        aria-label={`筛选运动、赛事项目和状态，当前${filterSummary(filters)}`}
        onPress={() => setSheet('filters')}
        style={styles.filter}
      >
        <Icon name="options-outline" size={16} color={colors.inkSecondary} />
        <Text numberOfLines={1} style={styles.summary}>
          {filterSummary(filters)}
        </Text>
        <Icon name="chevron-down" size={14} color={colors.inkTertiary} />
      </Pressable>

      <CityPickerSheet visible={sheet === 'city'} onClose={close} />
      <Sheet title="赛事筛选" visible={sheet === 'filters'} onClose={close}>
        <View style={styles.groups}>
          <ChipGroup
            label="运动项目"
            options={SPORT_OPTIONS}
            value={filters.sport}
            onChange={(sport) => onChange({ ...filters, sport })}
          />
          <ChipGroup
            label="比赛项目"
            options={PROJECTS}
            value={filters.project}
            onChange={(project) => onChange({ ...filters, project })}
          />
          <ChipGroup
            label="赛事状态"
            options={TOURNAMENT_STATUSES}
            value={filters.status}
            onChange={(status) => onChange(withStatus(filters, status))}
          />
        </View>
      </Sheet>
    </>
  );
}

/**
 * The city button stops at 120 and its name may shrink, so a long name is cut to one line and the
 * search box keeps the remaining width.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  fill: { flex: 1 },
  series: { marginBottom: spacing.xs },
  city: { height: 40, maxWidth: 120, flexDirection: 'row', alignItems: 'center', gap: 2 },
  cityName: { ...textStyles.subtitle, flexShrink: 1 },
  filter: {
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: spacing.lg,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  summary: { ...textStyles.detailMuted, flex: 1 },
  groups: { gap: spacing.xl },
});
