/*
 * Shows what is picked on the court grid and passes it on to the booking, locking or class screen.
 * The picked slots live in a store outside this component, so the bar redraws as they change.
 * Booking and locking receive the slots through setSpaceSelection and just the date and stadium in
 * the route, while a new class gets its prefill wholly as route params. Which buttons appear
 * depends on the user's rights and on whether a picked slot is already past.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';
import { useStore } from 'zustand';

import { Button, showAlert, spacing, textStyles } from '@/components/ui';
import { spaceActions } from '@/lib/work/core/permissions';
import { canOpenClass, classPrefillFromSlots, classRouteParams } from '@/lib/work/courts/classPrefill';
import { NEW_CLASS_HREF } from '@/lib/work/courts/links';
import {
  pastCountOf,
  selectionSpaceName,
  selectionSummary,
  setSpaceSelection,
  type PickedSlots,
  type SpaceSelection,
} from '@/lib/work/courts/selection';
import { useWorkStore } from '@/lib/workSession/workStore';

interface GridFooterProps {
  shown: Omit<SpaceSelection, 'slots'>;
  picked: PickedSlots;
}

/** Sums up the selection, and leads on from it. */
export function GridFooter({ shown, picked }: GridFooterProps) {
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  // The store keeps the slots in a keyed collection; the helpers below take a plain list.
  const slots = [...useStore(picked.store).values()];
  // The courts may arrive before the rights. The bar is shown all the same, so that the grid does not jump later.
  const { book, lock } = access ? spaceActions(access) : { book: true, lock: false };
  const { stadiumId, day: date } = shown;
  const hasAny = slots.length > 0;
  // One past slot is enough: with three picked and one of them past, the lock and class buttons go
  // and booking is titled 补录预定.
  const hasPast = pastCountOf(slots) > 0;

  // The selection must be set before the push, because the route does not carry the slots. The
  // picks stay on the grid afterwards.
  function handOver(pathname: '/work/sales/space-book' | '/work/sales/space-lock') {
    if (!hasAny) return void showAlert('请选择场地', '先在上面的格子里点选要操作的时段（可多选）');
    setSpaceSelection({ ...shown, slots });
    router.push({ pathname, params: { date, stadiumId: String(stadiumId) } });
  }

  // A refused prefill shows its reason and leaves the picks as they were; they are cleared only
  // once the class screen has been pushed.
  function openClass() {
    const prefill = classPrefillFromSlots(slots);
    if (!prefill.ok) return void showAlert('这样选不能直接开课', prefill.reason);
    router.push({ pathname: NEW_CLASS_HREF, params: classRouteParams({ ...prefill, stadiumId, date }) });
    picked.clear();
  }

  if (!book && !lock) return <Text style={styles.hint}>当前工作端仅可查看场地，订场需管理员授权</Text>;
  return (
    <View style={styles.footer}>
      <Text numberOfLines={1} style={hasAny ? styles.summary : styles.hint}>
        {hasAny
          ? selectionSummary(slots, (id) => selectionSpaceName(shown, id))
          : '点空闲格子可多选，再预定或锁定；点已订 / 锁定格子看详情'}
      </Text>
      <View style={styles.buttons}>
        {hasAny && <Button title="清空" variant="outline" onPress={picked.clear} />}
        {hasAny && !hasPast && canOpenClass(access, portal) && (
          <Button title="开课" variant="outline" onPress={openClass} />
        )}
        {lock && !hasPast && (
          <Button
            title="锁定选中"
            variant="soft"
            onPress={() => handOver('/work/sales/space-lock')}
            style={styles.wide}
          />
        )}
        {book && (
          <Button
            title={hasPast ? '补录预定' : '预定选中'}
            disabled={!access}
            onPress={() => handOver('/work/sales/space-book')}
            style={styles.wide}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  footer: { gap: 6 },
  hint: { ...textStyles.captionFaint, lineHeight: 18 },
  summary: { ...textStyles.label, lineHeight: 18 },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  wide: { flex: 1, paddingHorizontal: spacing.xs },
});
