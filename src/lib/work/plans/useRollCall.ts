/*
 * Calls the roll of one plan, for a single enrollment or for the ticked ones together. Both ways
 * share one action, whose name says which row, or `BATCH`, is being sent. When it is unclear which
 * child came, `signOne` opens `traineeChoice` with the options, and the call is then made again
 * with a `traineeId`. A batch cannot ask this, so it refers to the single call. Either way
 * `plansChanged` is announced and `reloadAll` handed over for the refresh.
 */
import { useRef, useState } from 'react';

import { alertError, showAlert } from '@/lib/dialog/alerts';
import { forThisPlace } from '@/lib/http/workSender';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import * as coachApi from '@/lib/work/facades/coachApi';
import { usePending } from '@/lib/work/kit/usePending';

import { plansChanged } from './api';
import { batchSignItems, isUncalled, signItem, toggleSelected } from './detailRules';
import { needsTrainee } from './refusals';
import { SIGN, type PlanEnrollment, type TraineeOption } from './types';
import type { PlanDetail } from './usePlanDetail';

export type RollCall = ReturnType<typeof useRollCall>;

/**
 * All that is needed to call `signOne` again once a trainee is picked.
 */
interface TraineeChoice {
  enrollment: PlanEnrollment;
  signStatus: number;
  options: TraineeOption[];
}

/**
 * Stands where `signOne` puts an enrollment id, so `sendingId` tells a batch from a row.
 */
const BATCH = -1;

/** One roll call at a time, of one enrollment or of those that are ticked. */
export function useRollCall({ id, active, reloadAll }: PlanDetail) {
  const action = useAction();
  const traineeChoice = usePending<TraineeChoice | null>(null);
  /** The enrollments whose call was taken back here: it may have been for the wrong child. */
  const takenBack = useRef(new Set<number>());
  // Null is no batch mode, while an empty list is batch mode with nothing ticked. Ids may stay
  // here after their enrollment has left `active`, and `selection` filters them out: [4, 7] with
  // only 7 active gives [7].
  const [ticked, setTicked] = useState<number[] | null>(null);
  /** Null outside batch mode, which ends with the last student. */
  const selection =
    ticked && active.length > 0
      ? ticked.filter((one) => active.some((enrollment) => enrollment.id === one))
      : null;

  const signOne = useLatest((enrollment: PlanEnrollment, signStatus: number, traineeId?: number) =>
    action.run({
      name: enrollment.id,
      async request() {
        if (signStatus === SIGN.uncalled) takenBack.current.add(enrollment.id);
        // Asks only when no trainee was just picked, the enrollment already has one, and its call
        // was taken back here. Without the first test, the call that follows a choice would open
        // the choice again.
        const asksAgain =
          !traineeId &&
          enrollment.traineeId !== null &&
          isUncalled(enrollment) &&
          takenBack.current.has(enrollment.id);
        const options = asksAgain ? await forThisPlace(coachApi.trainees(id, enrollment.id)) : [];
        // Returning the options skips the sending below. With one option or none there is nothing
        // to choose, so the call goes straight out.
        if (options.length > 1) return options;
        await coachApi.batchSign(id, [signItem(enrollment, signStatus, traineeId)]);
      },
      announces: plansChanged,
      // `options` is undefined after a call that was really sent, so the choice opens only on the
      // early return.
      onDone: (options) => options && traineeChoice.open({ enrollment, signStatus, options }),
      reload: reloadAll,
      async onError(error) {
        // The list is fetched only if the refusal asks for a trainee. If that fetch fails too,
        // null leads to the alert with the first error. Here a single option also opens the
        // choice, since the server would not sign without one.
        const options =
          needsTrainee(errorText(error, '')) &&
          (await coachApi.trainees(id, enrollment.id).catch(() => null));
        if (options) traineeChoice.open({ enrollment, signStatus, options });
        else alertError('点到失败', error);
      },
    }),
  );

  function signSelected(signStatus: number) {
    const items = batchSignItems(selection ?? [], active, signStatus);
    // Nothing to send simply ends batch mode, without a request or an alert.
    if (items.length === 0) return setTicked(null);
    return action.run({
      name: BATCH,
      request: () => coachApi.batchSign(id, items),
      announces: plansChanged,
      reload: reloadAll,
      onMade: () => void showAlert('操作成功'),
      onDone: () => setTicked(null),
      onError(error) {
        const message = errorText(error, '点到失败');
        const alone = `${message}。这位会员请在名单里单独点到，会让你选实际上课的学员。`;
        alertError('批量点到失败', error, '点到失败', needsTrainee(message) ? alone : undefined);
      },
    });
  }

  // `toggle` leaves null as it is, so a tick outside batch mode does nothing.
  return {
    busy: action.busy,
    sendingId: action.running,
    selection,
    select: setTicked,
    toggle: useLatest((one: number) => setTicked((before) => before && toggleSelected(before, one))),
    traineeChoice,
    signOne,
    signSelected,
  };
}
