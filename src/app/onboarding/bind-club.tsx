import { router, useNavigation } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ClubRow } from '@/components/club/ClubRow';
import {
  BottomBar,
  Button,
  colors,
  Icon,
  PagedListView,
  PageTitle,
  Screen,
  spacing,
  TextAction,
  TextField,
  textStyles,
} from '@/components/ui';
import { bindOriginClub, getClubs } from '@/lib/club/api';
import type { Club } from '@/lib/club/types';
import { coordScope, readFeedCache, writeFeedCache } from '@/lib/community/feedCache';
import { useAction } from '@/lib/load/useAction';
import { useDebounced } from '@/lib/load/useDebounced';
import { usePagedList } from '@/lib/load/usePagedList';
import { useArea } from '@/lib/location/store';
import { goBack } from '@/lib/navigation/goBack';

const CACHE_KEY = 'bind_club_list_v1';

export default function BindClubScreen() {
  const { top } = useSafeAreaInsets();
  const [query, setQuery] = useState('');
  const clubs = useClubChoices(useDebounced(query, 350).trim());
  const [selected, setSelected] = useState<Club | null>(null);
  const action = useAction();
  const leave = useWayOn();

  function bind() {
    if (selected) {
      void action.run({ request: () => bindOriginClub(selected.id), onDone: leave, onError: '绑定失败' });
    }
  }

  return (
    <Screen
      background={colors.surface}
      footer={
        <BottomBar>
          <Button
            title={selected ? `绑定「${selected.name}」` : '请选择俱乐部'}
            size="lg"
            fullWidth
            disabled={!selected}
            loading={action.busy}
            onPress={bind}
          />
        </BottomBar>
      }
    >
      <PageTitle text="选择俱乐部" />
      <View style={[styles.head, { marginTop: top }]}>
        <View style={styles.titleLine}>
          <Text role="heading" style={textStyles.headline}>
            你来自哪个俱乐部？
          </Text>
          <TextAction label="跳过" onPress={leave} />
        </View>
        <Text style={styles.subtitle}>选择你所在的俱乐部完成绑定；没有可直接跳过</Text>
        <TextField
          accessibilityLabel="搜索俱乐部名称"
          placeholder="搜索俱乐部名称"
          value={query}
          onChangeText={setQuery}
          right={<Icon name="search" size={18} color={colors.inkTertiary} />}
        />
      </View>
      <PagedListView
        list={clubs}
        keyExtractor={(club) => String(club.id)}
        renderItem={({ item }) => (
          <ClubRow club={item} selected={item.id === selected?.id} onPress={() => setSelected(item)} />
        )}
        empty={{ icon: 'business-outline', title: '没有找到相关俱乐部' }}
        onRefresh={undefined}
        onEndReachedThreshold={0.4}
        gap={spacing.sm}
        contentContainerStyle={styles.list}
      />
    </Screen>
  );
}

/** Leads back to the screen for which the new member signed in; from a tab to the home. */
function useWayOn() {
  const screen = useNavigation();
  return () => {
    const beneath = screen.getState()?.routes.at(-2);
    if (beneath?.name === '(tabs)') router.dismissTo('/');
    else goBack();
  };
}

/** A position that arrives later is used only from the next load on, so that no row moves under the finger. */
function useClubChoices(keyword: string) {
  const { cityCode, lat, lon, hydrated } = useArea();
  const scope = `${cityCode}-${coordScope(lat, lon)}`;
  return usePagedList((page) => getClubs(cityCode, page, lat, lon, keyword), [keyword], {
    keyOf: (club) => club.id,
    enabled: hydrated,
    keepPrevious: true,
    restore: async () => (keyword ? null : readFeedCache<Club>(CACHE_KEY, scope)),
    onFirstPage(items) {
      if (!keyword) void writeFeedCache(CACHE_KEY, scope, items);
    },
  });
}

const styles = StyleSheet.create({
  head: { padding: spacing.lg, paddingTop: spacing.xxl },
  titleLine: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  subtitle: { ...textStyles.detailMuted, marginTop: spacing.sm, marginBottom: spacing.lg },
  list: { paddingHorizontal: spacing.lg, paddingBottom: spacing.lg },
});
