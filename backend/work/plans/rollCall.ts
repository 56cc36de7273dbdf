/*
 * Takes the roll of a lesson in two passes: readCall checks each item and works out the answer and
 * the trainee, then takeRoll writes them. A refusal in the first pass therefore leaves the whole
 * list untouched.
 */
import { traineesOf } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { enrollments, SIGN_STATUS, type Enrollment } from '../../platform/signup/records.ts';
import { callRoll } from '../../platform/signup/signups.ts';
import { openGrowthsOf } from '../../platform/training/records.ts';
import { fileOfSeat } from './wire.ts';

const ANSWERS = ['present', 'absent', 'excused'] as const;

function readCall(seat: Enrollment, item: Input) {
  const code = item.int('signStatus');
  // Null stands for uncalled, which takes an earlier answer back. Any other unknown code is
  // refused.
  const answer = ANSWERS.find((name) => SIGN_STATUS[name] === code) ?? null;
  if (!answer && code !== SIGN_STATUS.uncalled) refuse('点到状态不正确');
  const file = fileOfSeat(seat);
  if (seat.state !== 'enrolled' || seat.session.state === 'cancelled') {
    refuse(`${file.name}的报名已取消，请刷新名单`);
  }

  const own = traineesOf(file.id);
  // Without a trainee in the call, the one already on the seat stays, and that one is not checked
  // against the file again.
  const traineeId = item.int('traineeId') || seat.traineeId;
  if (traineeId !== seat.traineeId && !own.some(({ id }) => id === traineeId)) refuse('学员不存在', 404);
  // A file with several trainees needs a choice before an answer counts; taking an answer back
  // does not.
  if (answer && !traineeId && own.length > 1) refuse(`${file.name}名下有多个学员，请选择实际上课的学员`);
  return { seat, answer, traineeId };
}

/** Every one of the calls is taken, or none. */
export function takeRoll(lesson: Lesson, items: { seat: Enrollment; item: Input }[], staffId: number): void {
  for (const { seat, answer, traineeId } of items.map((each) => readCall(each.seat, each.item))) {
    enrollments.update(seat, { traineeId });
    // An unchanged answer is not called again; only the trainee is updated.
    if (answer !== (seat.rollCall?.answer ?? null)) callRoll(seat, answer, staffId);
  }
  if (lesson.state === 'completed') openGrowthsOf(lesson, staffId);
}
