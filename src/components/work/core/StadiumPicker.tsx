import { useEffect, useState } from 'react';
import { Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, spacing, textStyles } from '@/components/ui';
import { OptionSearch, Pill, useOptionKeyword } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { activeStadiumLabel, stadiumChoices } from '@/lib/work/core/stadiumChoices';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as storeApi from '@/lib/work/facades/storeApi';
import { workspaceNoStoreNotice } from '@/lib/work/hq/storeGaps';
import { isStadiumClosed } from '@/lib/workSession/types';
import { useScopedStadiums } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

import { SwitcherButton } from './SwitcherButton';
import { SwitcherRow } from './SwitcherRow';
import { TopDropdown, useTopDropdown } from './TopDropdown';

const ignore = () => {};

export function StadiumPicker() {
  const stadiums = useWorkStore((s) => s.stadiums);
  const stadiumId = useWorkStore((s) => s.stadiumId);
  const notice = useWorkStore((s) => workspaceNoStoreNotice(s.workspace, s.access?.workspaceStoreGaps));
  const selectStadium = useWorkStore((s) => s.selectStadium);
  const ensureStadium = useWorkStore((s) => s.ensureStadium);
  const allowed = useScopedStadiums();
  const load = useStadiumsLoad();

  const { anchor, open, close, visible, top } = useTopDropdown();
  const [keyword, setKeyword] = useOptionKeyword(visible);
  const [showClosed, setShowClosed] = useState(false);
  const { matches, emptyText, closedCount } = stadiumChoices(allowed, showClosed, keyword, notice);

  useEffect(() => {
    if (!allowed.some(({ id }) => id === stadiumId)) ensureStadium().catch(ignore);
  }, [allowed, stadiumId, ensureStadium]);

  const action = useAction();
  const choose = (id: number) =>
    action.run({
      request: () => selectStadium(id),
      onDone() {
        close();
        // This only remembers the store for the next start on another phone, so a failure does not matter.
        storeApi.setDefaultStadium(id).catch(ignore);
      },
      onError: '切换失败',
    });

  function openPanel() {
    if (load.error) void load.reload();
    open();
  }

  return (
    <>
      <SwitcherButton
        ref={anchor}
        shrinks
        icon="storefront-outline"
        label={activeStadiumLabel(stadiums, stadiumId, notice)}
        open={visible}
        onPress={openPanel}
      />
      <TopDropdown
        label="切换门店"
        visible={visible}
        top={top}
        onClose={close}
        header={
          allowed.length > 0 && (
            <OptionSearch placeholder="输入门店名称搜索" value={keyword} onChangeText={setKeyword} />
          )
        }
      >
        {matches.length === 0 && <Text style={styles.empty}>{load.loading ? '加载中…' : emptyText}</Text>}
        {matches.map((stadium) => (
          <SwitcherRow
            key={stadium.id}
            label={stadium.name}
            active={stadium.id === stadiumId}
            muted={isStadiumClosed(stadium)}
            right={isStadiumClosed(stadium) && <Pill text="已停业" />}
            onPress={() => choose(stadium.id)}
          />
        ))}
        {closedCount > 0 && !keyword.trim() && (
          <Pressable role="button" onPress={() => setShowClosed(!showClosed)} style={styles.toggle}>
            <Text style={textStyles.detailMuted}>
              {showClosed ? '收起已停业门店' : `显示已停业门店（${closedCount} 家，查历史用）`}
            </Text>
            <Icon name={showClosed ? 'chevron-up' : 'chevron-down'} size={14} color={colors.inkSecondary} />
          </Pressable>
        )}
      </TopDropdown>
    </>
  );
}

const styles = StyleSheet.create({
  empty: { ...textStyles.detailFaint, paddingVertical: spacing.xl, textAlign: 'center' },
  toggle: {
    minHeight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
  },
});
