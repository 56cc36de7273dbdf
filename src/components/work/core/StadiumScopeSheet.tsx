import type { ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Button, Chip, colors, font, Icon, Sheet, spacing, textStyles } from '@/components/ui';
import { CheckSquare, FilterRow, OptionSearch, Pill } from '@/components/work/kit';
import {
  DEFAULT_SCOPE,
  draftedScope,
  projectNames,
  scopeChoices,
  withRegionToggled,
  type ScopeCatalog,
  type ScopeDraft,
} from '@/lib/work/core/hqScope';
import { filterOptions, toggleOption } from '@/lib/work/kit/options';
import { useOptionKeyword } from '@/lib/work/kit/useOptionKeyword';
import type { Pending } from '@/lib/work/kit/usePending';
import { isStadiumClosed, type HqScope } from '@/lib/workSession/types';

interface StadiumScopeSheetProps {
  pending: Pending<ScopeDraft>;
  catalog: ScopeCatalog;
  onChange: (scope: HqScope) => void;
}

export function StadiumScopeSheet({ pending, catalog, onChange }: StadiumScopeSheetProps) {
  const { visible, choice: draft, setChoice, close } = pending;
  const [typed, setTyped] = useOptionKeyword(visible);
  const { split } = catalog;
  const { projectOptions, candidates, closedCount, checkedIds, allChecked } = scopeChoices(draft, catalog);
  const searching = typed.trim() !== '';
  const shown = filterOptions(candidates, typed);

  /** A change of the list selects all of its stores again. */
  const relist = (change: Partial<ScopeDraft>) => setChoice({ ...draft, ...change, ids: null });

  function report(scope: HqScope) {
    onChange(scope);
    close();
  }

  const footer = (
    <View style={styles.buttons}>
      <Button
        variant="outline"
        title={split ? `只看${split.home.name}` : '全部门店'}
        onPress={() => report(DEFAULT_SCOPE)}
        style={styles.fill}
      />
      <Button
        title={allChecked ? '确定' : `确定（${checkedIds.length} 家）`}
        disabled={draft.ids?.length === 0}
        onPress={() => report(draftedScope(draft, catalog))}
        style={styles.fill}
      />
    </View>
  );

  return (
    <Sheet
      visible={visible}
      title="门店范围"
      header={<OptionSearch value={typed} onChangeText={setTyped} placeholder="输入门店名称搜索" />}
      footer={footer}
      onClose={close}
    >
      {split && (
        <Group label="片区">
          {split.all.map(({ id, name }) => (
            <Check
              key={id}
              name={name}
              checked={draft.regions.includes(id)}
              onPress={() => setChoice(withRegionToggled(draft, id, catalog))}
            />
          ))}
        </Group>
      )}
      {projectOptions.length > 1 && (
        <Group label="项目">
          <Check name="全部" checked={draft.projects.length === 0} onPress={() => relist({ projects: [] })} />
          {projectOptions.map(({ id, name }) => (
            <Check
              key={id}
              name={name}
              checked={draft.projects.includes(id)}
              onPress={() => relist({ projects: toggleOption(draft.projects, id) })}
            />
          ))}
        </Group>
      )}
      {!searching && candidates.length > 1 && (
        <StoreRow
          name={`全选${projectNames(catalog, draft.projects).join('、')}门店（${candidates.length} 家）`}
          checked={allChecked}
          onPress={() => setChoice({ ...draft, ids: allChecked ? [] : null })}
        />
      )}
      {shown.map((store) => (
        <StoreRow
          key={store.id}
          name={store.name}
          closed={isStadiumClosed(store)}
          checked={checkedIds.includes(store.id)}
          onPress={() => setChoice({ ...draft, ids: toggleOption(checkedIds, store.id) })}
        />
      ))}
      {shown.length === 0 && (
        <Text style={styles.empty}>{searching ? '没有匹配的门店' : '没有营业中的门店'}</Text>
      )}
      {closedCount > 0 && (
        <Pressable
          role="button"
          onPress={() => relist({ showClosed: !draft.showClosed })}
          style={styles.toggle}
        >
          <Text style={textStyles.detailMuted}>
            {draft.showClosed ? '收起已闭店门店' : `显示已闭店门店（${closedCount} 家，查历史用）`}
          </Text>
          <Icon
            name={draft.showClosed ? 'chevron-up' : 'chevron-down'}
            size={14}
            color={colors.inkTertiary}
          />
        </Pressable>
      )}
    </Sheet>
  );
}

function Group({ label, children }: { label: string; children: ReactNode }) {
  return (
    <View role="group" aria-label={label} style={styles.group}>
      <Text style={[textStyles.detailMuted, styles.groupLabel]}>{label}</Text>
      <FilterRow style={styles.fill}>{children}</FilterRow>
    </View>
  );
}

interface CheckProps {
  name: string;
  checked: boolean;
  onPress: () => void;
}

function Check({ name, checked, onPress }: CheckProps) {
  return <Chip checkbox size="sm" label={name} selected={checked} onPress={onPress} />;
}

function StoreRow({ name, checked, closed, onPress }: CheckProps & { closed?: boolean }) {
  return (
    <Pressable role="checkbox" aria-checked={checked} onPress={onPress} style={styles.store}>
      <CheckSquare checked={checked} />
      <Text style={[styles.name, checked && styles.checkedName, closed && styles.closedName]}>{name}</Text>
      {closed && <Pill text="已闭店" />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: spacing.md },
  fill: { flex: 1 },
  group: { flexDirection: 'row', gap: spacing.md, paddingVertical: 6 },
  groupLabel: { lineHeight: 30 },
  store: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  name: { ...textStyles.body, flex: 1 },
  checkedName: { fontWeight: font.weight.semibold, color: colors.primary },
  closedName: { color: colors.inkTertiary },
  empty: { ...textStyles.detailFaint, paddingVertical: spacing.xxl, textAlign: 'center' },
  toggle: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
  },
});
