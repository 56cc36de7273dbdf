import { useState } from 'react';

import { alertError, confirmAction, showAlert } from '@/lib/dialog/alerts';
import { useWhenShown } from '@/lib/load/shown';
import * as classesApi from '@/lib/work/facades/classesApi';

import { tasksChanged } from './api';
import { orderOutcome } from './tasks';
import type { ClassTask } from './types';

/** The words that a screen uses for a task. */
export interface TaskWords {
  slot(task: ClassTask): string;
  day(task: ClassTask): string;
  /** Added to the question before cancelling a day that has a plan. */
  planWarning: string;
}

export interface TaskActions {
  isBusy(task: ClassTask): boolean;
  open(task: ClassTask): Promise<void>;
  order(task: ClassTask): Promise<void>;
  cancel(task: ClassTask): Promise<void>;
}

interface Outcome {
  title: string;
  message: string;
}

/** One action at a time for each task, while the other tasks stay usable. Screens reload on `tasksChanged`. */
export function useTaskActions(words: TaskWords): TaskActions {
  const whenShown = useWhenShown();
  // Blocks a second press at once, before the screen is drawn again.
  const [guard] = useState(() => new Set<number>());
  const [running, setRunning] = useState<readonly number[]>([]);

  async function run({ id }: ClassTask, failure: string, request: () => Promise<Outcome>) {
    if (guard.has(id)) return;
    guard.add(id);
    setRunning([...guard]);
    await request().then(
      ({ title, message }) => {
        tasksChanged.announce();
        whenShown(() => void showAlert(title, message));
      },
      (error: unknown) => alertError(failure, error),
    );
    guard.delete(id);
    setRunning([...guard]);
  }

  return {
    isBusy: ({ id }) => running.includes(id),

    open: (task) =>
      run(task, '开课失败', async () => {
        await classesApi.openTask(task.id);
        const message = `${words.slot(task)} 的教学计划已创建，还没给固定学员报名，可以点「生成订单」。`;
        return { title: '已开课', message };
      }),

    order: (task) => run(task, '生成订单失败', () => classesApi.orderTask(task.id).then(orderOutcome)),

    async cancel(task) {
      const confirmed = await confirmAction({
        title: '取消本次',
        message: `确定取消 ${words.slot(task)} 这次课？${task.scheduleId ? words.planWarning : ''}`,
        cancelText: '再想想',
        confirmText: '确定取消',
        destructive: true,
      });
      if (!confirmed) return;
      await run(task, '取消失败', async () => {
        await classesApi.cancelTask(task.id);
        return { title: '已取消', message: `${words.day(task)} 这次不开课了。` };
      });
    },
  };
}
