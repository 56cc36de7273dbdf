/*
 * Lists the caddies that match a city and a keyword, and opens one in detail on a press. Both
 * filters are local state and the search runs during render, so the list follows each keystroke
 * without a load or a submit step. The first match is also handed to the split view as the page to
 * open by itself. Rows navigate through the pane and take a selection style from it.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { CaddiePortrait } from '@/components/caddie/CaddiePortrait';
import { HourlyPrice } from '@/components/caddie/Amount';
import { CitySearch } from '@/components/location/CitySearch';
import { PlaceLine } from '@/components/location/PlaceLine';
import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  Card,
  colors,
  Empty,
  PillWrap,
  Screen,
  spacing,
  TextPill,
  textStyles,
} from '@/components/ui';
import { caddieDistance, profileText, scoreText } from '@/lib/caddie/labels';
import { findCaddies } from '@/lib/caddie/rules';
import type { Caddie } from '@/lib/caddie/types';
import { joined } from '@/lib/format/text';
import { useLocationStore } from '@/lib/location/store';
import { usePaneNav, useSplitAutoOpen } from '@/lib/navigation/pane';

/**
 * The code is what the city state holds and what findCaddies receives, while the label is for
 * display. The value 'all' is also the initial state below, so the two have to change together.
 */
const CITIES = [
  { label: '全部', code: 'all' },
  { label: '北京', code: '110100' },
  { label: '长沙', code: '430100' },
  { label: '上海', code: '310100' },
];

function CaddieListScreen() {
  const [keyword, setKeyword] = useState('');
  const [city, setCity] = useState('all');
  const found = findCaddies(city, keyword);
  // With no match, first is undefined. That one value both withholds the path to open and brings
  // up the empty view.
  const [first] = found;
  // The second argument can be true from the start because the matches are there on the first
  // render. The member card list passes its loading state in this place instead.
  useSplitAutoOpen(first && `/caddie/${first.id}`, true);

  return (
    <Screen
      scroll
      scrollProps={{ keyboardDismissMode: 'on-drag' }}
      header={<AppHeader back title="找球童" subtitle="训练协助、计分与场地服务" />}
    >
      <CitySearch
        placeholder="搜索球童、球场或服务"
        keyword={keyword}
        onKeyword={setKeyword}
        cities={CITIES}
        city={city}
        onCity={setCity}
      />
      {!first && <Empty icon="walk-outline" title="暂无匹配的球童" text="换个城市或服务类型看看" />}
      {found.map((caddie) => (
        <CaddieRow key={caddie.id} item={caddie} />
      ))}
    </Screen>
  );
}

export default withSplitView(CaddieListScreen);

/**
 * The press and the selection style must point at the same page: pattern '/caddie/[id]' with id 7
 * belongs to the pushed path /caddie/7. The selection comes last in the style array, so it wins
 * over the card's own style. Of five tags the row shows the first three, and the detail page shows
 * them all.
 */
function CaddieRow({ item }: { item: Caddie }) {
  const { push } = usePaneNav();
  const selection = useSplitSelectStyle('/caddie/[id]', item.id);
  const memberCity = useLocationStore((state) => state.city);
  return (
    <Card
      role="article"
      aria-label={item.name}
      onPress={() => push(`/caddie/${item.id}`)}
      style={[styles.card, selection]}
    >
      <View style={styles.top}>
        <CaddiePortrait portrait={item.avatar} size={56} />
        <View style={styles.texts}>
          <View style={styles.heading}>
            <View style={styles.texts}>
              <View style={styles.nameLine}>
                <Text numberOfLines={1} style={textStyles.heading}>
                  {item.name}
                </Text>
                <TextPill icon="star" text={scoreText(item.rating)} tint={colors.rating} />
              </View>
              <Text numberOfLines={1} style={textStyles.captionMuted}>
                {profileText(item)}
              </Text>
            </View>
            <HourlyPrice cents={item.pricePerHour} />
          </View>
          <PlaceLine>{joined([item.locationName, caddieDistance(item, memberCity)])}</PlaceLine>
        </View>
      </View>
      <PillWrap>
        {item.tags.slice(0, 3).map((tag) => (
          <TextPill key={tag} text={tag} />
        ))}
      </PillWrap>
    </Card>
  );
}

/**
 * Grow and shrink are set without a basis, so texts starts from its content's width, whereas flex:
 * 1 would start from zero. The style is used at two nested levels, so a change affects both.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md, padding: 14 },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  heading: { flexDirection: 'row', gap: spacing.xs },
  texts: { flexGrow: 1, flexShrink: 1, gap: 3 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
});
