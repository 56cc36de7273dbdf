import { now } from '../../core/clock.ts';
import { onAccountClosed } from '../../core/people.ts';
import { Table } from '../../core/table.ts';

/** What a level rests on, from the weakest ground to the firmest. */
export const LEVEL_STAGE = { selfAssessed: 1, judged: 2, calibrated: 3 } as const;

/** One assessment of the level at which a member enters tournaments. The latest holds. */
interface Assessment {
  id: number;
  memberId: number;
  /** In tenths. */
  level: number;
  stage: (typeof LEVEL_STAGE)[keyof typeof LEVEL_STAGE];
  at: number;
}

const assessments = new Table<Assessment>('定级记录不存在');
const assessmentsOf = assessments.index((assessment) => assessment.memberId);

onAccountClosed((memberId) => assessmentsOf(memberId).forEach(({ id }) => assessments.remove(id)));

export const assessLevel = (memberId: number, level: number, stage: Assessment['stage']) =>
  assessments.add({ memberId, level, stage, at: now() });

/** The member's level as it stands, or as it stood at `moment`; none before their first assessment. */
export const levelOf = (memberId: number, moment = now()) =>
  assessmentsOf(memberId).findLast(({ at }) => at <= moment);

/** 35 tenths are "3.5". */
export const levelText = (level: number) => (level / 10).toFixed(1);
