/*
 * Draws one class task as a card: title and status pill, optional meta and notice lines, then a
 * row of buttons. The rules module turns the stored access into rights, and taskButtons turns the
 * task and those rights into button labels. Presses go back to the caller's actions with the task,
 * except for the plan button, which navigates by itself.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { Button, Card, spacing, textStyles } from '@/components/ui';
import { FilterRow, Pill, STATUS_TINT } from '@/components/work/kit';
import { usePaneNav } from '@/lib/navigation/pane';
import { taskPill } from '@/lib/work/classes/labels';
import { taskRights } from '@/lib/work/classes/rules';
import { isAlarm, taskButtons } from '@/lib/work/classes/tasks';
import type { ClassTask } from '@/lib/work/classes/types';
import type { TaskActions } from '@/lib/work/classes/useTaskActions';
import { planHref } from '@/lib/work/plans/links';
import { useWorkStore } from '@/lib/workSession/workStore';

interface TaskCardProps {
  task: ClassTask;
  title: string;
  /**
   * Without it the heading is a plain View and not a button.
   */
  onTitlePress?: () => void;
  meta?: string;
  actions: TaskActions;
}

export function TaskCard({ task, title, onTitlePress, meta, actions }: TaskCardProps) {
  const nav = usePaneNav();
  const access = useWorkStore((s) => s.access);
  // Each value doubles as switch and label: a falsy one hides its button, and any other is the
  // text shown on it.
  const { open, order, plan, cancel } = taskButtons(task, taskRights(access));
  // Asked for this task, it blocks open, order and cancel together, so a second action cannot
  // start while one runs. The plan button stays usable because it merely opens a page.
  const busy = actions.isBusy(task);
  const outline = useSplitSelectStyle('/work/store/schedule/[id]', task.scheduleId);
  const heading = (
    <Text numberOfLines={2} style={textStyles.title}>
      {title}
    </Text>
  );

  // The !! turns an empty meta or noticeInfo into false, because React Native does not accept a
  // bare string directly inside a View.
  return (
    <Card padded role="group" aria-label={title} style={[styles.card, outline]}>
      <View style={styles.head}>
        {onTitlePress ? (
          <Pressable role="button" onPress={onTitlePress} style={styles.title}>
            {heading}
          </Pressable>
        ) : (
          <View style={styles.title}>{heading}</View>
        )}
        <Pill {...taskPill(task.status)} />
      </View>
      {!!meta && <Text style={textStyles.captionMuted}>{meta}</Text>}
      {!!task.noticeInfo && (
        <Text selectable style={[styles.notice, isAlarm(task) && styles.alarm]}>
          {task.noticeInfo}
        </Text>
      )}
      {(open || order || plan || cancel) && (
        <FilterRow style={styles.buttons}>
          {open && (
            <Button
              size="sm"
              title={busy ? '处理中…' : open}
              disabled={busy}
              onPress={() => actions.open(task)}
            />
          )}
          {order && (
            <Button
              size="sm"
              variant="soft"
              title={busy ? '处理中…' : order}
              disabled={busy}
              onPress={() => actions.order(task)}
            />
          )}
          {plan && (
            <Button
              size="sm"
              variant="outline"
              title={plan}
              onPress={() => nav.push(planHref('store', task.scheduleId))}
            />
          )}
          {cancel && (
            <Button
              size="sm"
              variant="ghost"
              title={cancel}
              disabled={busy}
              onPress={() => actions.cancel(task)}
            />
          )}
        </FilterRow>
      )}
    </Card>
  );
}

/**
 * In the notice's style array alarm follows notice, so its colour overrides the muted one.
 */
const styles = StyleSheet.create({
  card: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  title: { flex: 1 },
  notice: { ...textStyles.captionMuted, lineHeight: 18 },
  alarm: { color: STATUS_TINT.failed },
  buttons: { marginTop: spacing.xs },
});
