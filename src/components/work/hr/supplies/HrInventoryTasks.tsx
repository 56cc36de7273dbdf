/*
 * Opens a sheet of stock to-dos, where items can be filtered, opened, or given a new alert level
 * in place. The query is tied to the sheet being open and to `version`, so a save reaches the list
 * by way of `onSaved`, the caller's new `version` and a reload. A single `editor` state serves all
 * rows, which keeps at most one row in editing at a time.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, Chip, Sheet, textStyles } from '@/components/ui';
import {
  blockStyles,
  FilterRow,
  HrBadge,
  HrEmpty,
  HrFeedback,
  HrField,
  humanDateTime,
  LinkChip,
  useWorkflowAction,
} from '@/components/work/kit';
import { suppliesApi } from '@/lib/work/hr/supplies/api';
import { alertLine, TASK_FILTERS } from '@/lib/work/hr/supplies/rules';
import type { InventoryTask } from '@/lib/work/hr/supplies/types';
import { useAfterSheet } from '@/lib/work/kit/useAfterSheet';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { sheetStyles } from '../sheetStyles';

interface HrInventoryTasksProps {
  /** A new value reloads the to-dos. */
  version: number;
  /**
   * Guards both the button that opens the editor and the editor itself, so losing the right in the
   * middle of an edit hides the field too.
   */
  editable: boolean;
  onItem: (id: number) => void;
  /** It must raise `version`. */
  onSaved: () => void;
}

export function HrInventoryTasks({ version, editable, onItem, onSaved }: HrInventoryTasksProps) {
  const [open, setOpen] = useState(false);
  // Holds the filter object itself, not its label: the chips compare by identity, and its `keeps`
  // does the filtering. The first entry is the starting choice, so the list must not be empty.
  const [filter, setFilter] = useState<(typeof TASK_FILTERS)[number]>(TASK_FILTERS[0]);
  // Null while no row is being edited. `typed` stays raw text so that the field can be empty for a
  // moment, and `alertLine` converts it only on saving.
  const [editor, setEditor] = useState<{ id: number; typed: string } | null>(null);
  const query = useWorkQuery(suppliesApi.tasks, [], { reloadKey: version, enabled: open, cached: true });
  const saving = useWorkflowAction([open, editor], onSaved, { saved: '', fallback: '保存失败' });
  const afterSheet = useAfterSheet();
  // Undefined until data arrives, so `tasks?.length === 0` is false while loading and the empty
  // notice waits. The notice also appears when there are items but the filter keeps none of them.
  const tasks = query.data?.filter(filter.keeps);

  // Closes this sheet first and leaves `onItem` to `useAfterSheet`, so that whatever the caller
  // opens does not have to appear over this one.
  function showItem(id: number) {
    setOpen(false);
    afterSheet.run(() => onItem(id));
  }

  // Starts from the current level: a minimum of 5 opens the field with "5". Pressing this for
  // another row replaces the editor, and text typed for the first row is lost.
  const editLine = ({ id, minimum }: InventoryTask) => setEditor({ id, typed: String(minimum) });

  // The editor closes in the callback passed to `run`, not right after the press, so the typed
  // text is still there while the request is under way.
  const saveLine = (id: number, typed: string) =>
    saving.run(
      () => suppliesApi.setMinimum(id, alertLine(typed)),
      () => setEditor(null),
    );

  // One feedback line serves both saving and loading. If both have failed, the save error is the
  // one shown.
  const header = (
    <View style={sheetStyles.stack}>
      <FilterRow>
        {TASK_FILTERS.map((one) => (
          <Chip
            key={one.label}
            size="sm"
            label={one.label}
            selected={one === filter}
            onPress={() => setFilter(one)}
          />
        ))}
      </FilterRow>
      <HrFeedback loading={query.loading} error={saving.error || query.error} />
    </View>
  );

  return (
    <>
      <LinkChip icon="cube-outline" label="盘点与补货" onPress={() => setOpen(true)} />
      <Sheet
        visible={open}
        placement="center"
        maxHeightRatio={0.92}
        title="盘点与补货"
        header={header}
        onClose={() => setOpen(false)}
      >
        <View style={sheetStyles.stack}>
          {tasks?.map((task) => (
            <View key={task.id} role="group" aria-label={task.name} style={blockStyles.inset}>
              <TaskFacts task={task} />
              <FilterRow>
                <Button title="查看并办理" variant="soft" size="sm" onPress={() => showItem(task.id)} />
                {editable && (
                  <Button title="设置预警线" variant="outline" size="sm" onPress={() => editLine(task)} />
                )}
              </FilterRow>
              {editable && editor?.id === task.id && (
                <View style={blockStyles.card}>
                  <HrField
                    label="库存预警线（0 表示关闭提醒）"
                    keyboardType="number-pad"
                    value={editor.typed}
                    onChange={(typed) => setEditor({ id: task.id, typed })}
                  />
                  <View style={sheetStyles.pair}>
                    <Button
                      title="取消"
                      variant="outline"
                      disabled={saving.busy}
                      style={sheetStyles.fill}
                      onPress={() => setEditor(null)}
                    />
                    <Button
                      title="保存设置"
                      loading={saving.busy}
                      style={sheetStyles.fill}
                      onPress={() => saveLine(task.id, editor.typed)}
                    />
                  </View>
                </View>
              )}
            </View>
          ))}
          {tasks?.length === 0 && <HrEmpty title="当前没有待办" detail="可切换分类查看其他物品。" />}
          <Button
            title="刷新待办"
            variant="ghost"
            size="sm"
            loading={query.refreshing}
            onPress={() => query.refresh()}
          />
        </View>
      </Sheet>
    </>
  );
}

/**
 * The badge follows `lowStock` and the month's wording follows `countDue`, both as delivered.
 * Stock and minimum are printed but not compared here, so a stock of 3 against a minimum of 5 does
 * not by itself turn the badge orange.
 */
function TaskFacts({ task }: { task: InventoryTask }) {
  const lastCount = task.lastCountAt ? humanDateTime(task.lastCountAt) : '暂无盘点记录';
  return (
    <>
      <View style={blockStyles.row}>
        <Text style={[blockStyles.title, sheetStyles.fill]}>{task.name}</Text>
        <HrBadge tone={task.lowStock ? 'orange' : 'green'}>{task.lowStock ? '需补货' : '库存正常'}</HrBadge>
      </View>
      <Text style={blockStyles.muted}>
        <Text style={textStyles.figure}>{task.stock}</Text>
        {` ${task.unit}\u3000预警线 ${task.minimum}`}
      </Text>
      <Text style={blockStyles.muted}>{`${task.countDue ? '本月待盘点' : '本月已盘点'} · ${lastCount}`}</Text>
    </>
  );
}
