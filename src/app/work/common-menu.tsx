/*
 * Shows a staff member's frequently used functions above the full menu and lets them rearrange the
 * selection. Outside editing, the list comes from the stored keys; while editing, a draft takes
 * their place and nothing is stored until the user saves. Both sources pass through
 * `resolveCommonMenu` with the functions currently visible, and each edit starts from that
 * resolved list. The menu groups below switch between opening functions and adding or removing
 * them, depending on whether a draft exists.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { colors, Empty, radius, RefreshArea, spacing, TextAction, textStyles } from '@/components/ui';
import { menuTile } from '@/components/work/core/menuTile';
import { NoFunctions } from '@/components/work/core/NoFunctions';
import { SortableMenuList } from '@/components/work/core/SortableMenuList';
import { MenuGroups } from '@/components/work/home/MenuGroups';
import {
  HeaderAction,
  Hint,
  QuickGrid,
  Section,
  WorkScreen,
  type QuickGridItem,
} from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import {
  COMMON_MENU_LIMIT,
  moveCommonKey,
  resolveCommonMenu,
  toggleCommonKey,
  withHiddenKeys,
} from '@/lib/work/core/commonMenu';
import { groupedMenu, visibleMenu, type WorkMenuItem } from '@/lib/work/core/menu';
import { useCommonMenuKeys } from '@/lib/work/core/useCommonMenuKeys';
import type { WorkspaceKey } from '@/lib/workSession/workspaces';
import { useWorkStore } from '@/lib/workSession/workStore';

const EDIT_HINT = `长按拖动或点 ↑ ↓ 调顺序，前 ${COMMON_MENU_LIMIT} 个显示在首页；点 − 移出，点下面的功能加入，改完点「保存」`;

export default function CommonMenuScreen() {
  const workspace = useWorkStore((s) => s.workspace);
  // Asks whether the user can see any function in this workspace. Without one there is nothing to
  // pick from, so a placeholder is shown and the stored keys are not read.
  const hasFunctions = useWorkStore((s) => visibleMenu(s.workspace, s.access).length > 0);
  if (workspace && hasFunctions) return <CommonMenu workspace={workspace} />;
  return (
    <WorkScreen raw title="常用功能">
      {workspace ? <NoFunctions /> : <Empty icon="grid-outline" title="暂无工作身份" />}
    </WorkScreen>
  );
}

function CommonMenu({ workspace }: { workspace: WorkspaceKey }) {
  const access = useWorkStore((s) => s.access);
  const stored = useCommonMenuKeys(workspace);
  /** The working list, while editing. */
  const [draft, setDraft] = useState<string[] | null>(null);
  // Message left after a save that has not reached the account yet. Starting another edit clears
  // it.
  const [notice, setNotice] = useState('');
  // True during a drag in the sortable list. Scrolling is switched off meanwhile, so the page does
  // not compete with the drag for the same finger movement.
  const [dragging, setDragging] = useState(false);

  const visible = visibleMenu(workspace, access);
  // Null means "not editing", and only then do the stored keys apply. An empty draft is a real
  // state: `??` keeps it and `[]` is truthy, so a user who has removed every entry is still
  // editing an empty list.
  const common = resolveCommonMenu(draft ?? stored.keys, visible, workspace);
  const commonKeys = common.map(({ key }) => key);

  // Starts the draft from the keys on screen rather than the raw stored ones, so the first move or
  // removal works on the positions the user sees.
  function edit() {
    setDraft(commonKeys);
    setNotice('');
  }

  const saving = useAction();
  const save = (edited: string[]) =>
    saving.run({
      // The edited list was built from visible functions, so stored keys for functions that are
      // currently hidden are missing from it. The old keys and the visible menu are passed along
      // so that `withHiddenKeys` can account for them; saving the edited list alone would drop
      // them.
      request: () => stored.save(withHiddenKeys(edited, stored.keys ?? [], visible)),
      // Editing ends whether or not the account was updated. When `synced` is false, the notice
      // explains that the change is on this phone for now. If the request fails, the draft is kept
      // and can be saved again.
      onDone(synced) {
        setDraft(null);
        setNotice(synced ? '' : '已保存在这台手机上，联网后会自动同步到账号');
      },
      onError: '保存失败',
    });

  const toggle = (key: string) => setDraft(toggleCommonKey(commonKeys, key));
  // Reuses the normal tile but replaces its press with adding or removing the key. `onPressIn` is
  // cleared so that whatever the normal tile does on touch-down does not run while editing.
  const togglingTile = (item: WorkMenuItem): QuickGridItem => ({
    ...menuTile(item),
    mark: commonKeys.includes(item.key) ? 'remove' : 'add',
    onPress: () => toggle(item.key),
    onPressIn: undefined,
  });

  // Editing can start once the stored keys have loaded and access is known. Otherwise the draft
  // could begin from an incomplete list and a save would overwrite the real one.
  const actions = draft ? (
    <View style={styles.actions}>
      <TextAction label="取消" disabled={saving.busy} onPress={() => setDraft(null)} />
      <HeaderAction
        label={saving.busy ? '保存中' : '保存'}
        disabled={saving.busy}
        onPress={() => save(draft)}
      />
    </View>
  ) : (
    <HeaderAction label="管理" disabled={!stored.loaded || !access} onPress={edit} />
  );

  // During a save the content ignores touches, because the request already took its copy of the
  // draft and later changes would be lost when the draft is cleared on success.
  return (
    <WorkScreen raw title="常用功能" right={actions}>
      {!!notice && (
        <View style={styles.notice}>
          <Hint tone="warn">{notice}</Hint>
        </View>
      )}
      <RefreshArea
        scrollEnabled={!dragging}
        contentContainerStyle={[styles.content, saving.busy && styles.locked]}
      >
        {draft && <Hint>{EDIT_HINT}</Hint>}
        <Section title="常用功能">
          {common.length === 0 ? (
            <Text style={styles.none}>{draft ? '还没有常用功能，点下面的功能加入' : '还没有常用功能'}</Text>
          ) : draft ? (
            <SortableMenuList
              items={common}
              homeCount={COMMON_MENU_LIMIT}
              onMove={(from, to) => setDraft(moveCommonKey(commonKeys, from, to))}
              onRemove={toggle}
              onDragging={setDragging}
            />
          ) : (
            <QuickGrid items={common.map(menuTile)} />
          )}
        </Section>
        <MenuGroups
          groups={groupedMenu(workspace, access).map(({ title, items }) => ({
            title,
            items: items.map(draft ? togglingTile : menuTile),
          }))}
        />
      </RefreshArea>
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  actions: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  content: { gap: 10, padding: spacing.md, paddingBottom: spacing.lg },
  notice: { paddingVertical: spacing.sm, paddingHorizontal: spacing.md },
  locked: { pointerEvents: 'none' },
  none: {
    ...textStyles.detailFaint,
    padding: spacing.xxl,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
    textAlign: 'center',
  },
});
