// A coach's own report. Money is in cents, times are minutes from midnight; a figure that the reply lacks is null.
import { num, numberOrNull, record, recordOrNull, records, text, type Raw } from '@/lib/read/fields';

/**
 * The part that all lesson shapes here share. Times stay null when missing, because 0 is a real
 * time, midnight.
 */
const parseLesson = (raw: Raw) => ({
  scheduleId: num(raw.scheduleId),
  name: text(raw.name),
  date: text(raw.date),
  startMin: numberOrNull(raw.startMin),
  endMin: numberOrNull(raw.endMin),
});

export type OpenLesson = ReturnType<typeof parseOpenLesson>;

/**
 * Without a `vacancy` the number of open seats stands in: `open` 4 alone gives 4. A vacancy of 0
 * is kept, since `??` replaces only null and undefined.
 */
const parseOpenLesson = (raw: Raw) => ({
  ...parseLesson(raw),
  reserved: num(raw.reserved),
  capacity: num(raw.capacity),
  open: num(raw.open),
  vacancy: num(raw.vacancy ?? raw.open),
  shareUrl: text(raw.shareUrl),
});

export type CoachTasks = ReturnType<typeof parseTasks>;

/** Open work, that of earlier days included. */
const parseTasks = (raw: Raw) => ({
  /** Feedback to write: on trials, and on lessons. */
  feedback: num(raw.feedback),
  growth: num(raw.growth),
  unsigned: numberOrNull(raw.unsigned),
  overdueTrials: num(raw.overdueTrials),
  lessons: records(raw.lessons).map((lesson) => ({
    ...parseLesson(lesson),
    expected: num(lesson.expected),
    count: num(lesson.count),
  })),
});

export type CoachToday = ReturnType<typeof parseToday>;

/**
 * Only `pendingLessons` keeps a missing figure as null; the other counts become 0. That differs
 * from the tasks, where `unsigned` may be null, so the two fields of that name need different
 * handling.
 */
const parseToday = (raw: Raw) => ({
  pendingLessons: numberOrNull(raw.pendingLessons),
  lessons: num(raw.lessons),
  unsigned: num(raw.unsigned),
  trials: num(raw.trials),
  vacancies: num(raw.vacancies),
  invitations: records(raw.invitations).map(parseOpenLesson),
  openSeatLessons: records(raw.openSeatLessons).map(parseOpenLesson),
});

export type CoachQuality = ReturnType<typeof parseQuality>;

/** Counts that only appear in hints are 0 when they are missing. */
const parseQuality = (raw: Raw) => ({
  completedLessons: numberOrNull(raw.completedLessons),
  arrived: numberOrNull(raw.arrived),
  classSeatRate: numberOrNull(raw.classSeatRate),
  classArrived: num(raw.classArrived),
  classCapacity: num(raw.classCapacity),
  classFullRate: numberOrNull(raw.classFullRate),
  fullClassLessons: num(raw.fullClassLessons),
  classLessons: num(raw.classLessons),
  teachingPublished: numberOrNull(raw.teachingPublished),
  teachingExpected: num(raw.teachingExpected),
  teachingFeedbackRate: numberOrNull(raw.teachingFeedbackRate),
  teachingPending: numberOrNull(raw.teachingPending),
  reviewCount: numberOrNull(raw.reviewCount),
  averageRating: numberOrNull(raw.averageRating),
  reviewTrend: records(raw.reviewTrend).map((row) => ({
    month: text(row.month),
    count: num(row.count),
    rating: numberOrNull(row.rating),
  })),
  trials: numberOrNull(raw.trials),
  convertedTrials: numberOrNull(raw.convertedTrials),
  trialConversionRate: numberOrNull(raw.trialConversionRate),
  feedbackRate: numberOrNull(raw.feedbackRate),
  feedbackCount: num(raw.feedbackCount),
  completedTrials: num(raw.completedTrials),
});

/**
 * Used for the rows by coach and by lesson type alike. All four figures may be null, so whoever
 * adds or formats them has to deal with that first.
 */
const parseLabor = (raw: Raw) => ({
  laborSessions: numberOrNull(raw.laborSessions),
  laborHours: numberOrNull(raw.laborHours),
  attendees: numberOrNull(raw.attendees),
  revenue: numberOrNull(raw.revenue),
});

export type TaughtLesson = ReturnType<typeof parseTaughtLesson>;

/**
 * Hours and revenue become 0 when missing, so `coachLessonLine` can format them directly. The
 * start and end may still be null, and it replaces those itself.
 */
export const parseTaughtLesson = (raw: Raw) => ({
  ...parseLesson(raw),
  courseName: text(raw.courseName),
  stadiumName: text(raw.stadiumName),
  typeLabel: text(raw.typeLabel),
  attendees: num(raw.attendees),
  hours: num(raw.hours),
  revenue: num(raw.revenue),
});

export type CoachWorkbenchReport = ReturnType<typeof parseCoachWorkbenchReport>;

/**
 * Taken from the report's type, so it follows any change to the parser.
 */
export type CoachWorkbench = CoachWorkbenchReport['workbench'];

/**
 * Reads the whole reply at once: the labor figures, the list of lessons, and the workbench with
 * its three sections. Each section is null on its own when the reply lacks it, so one can be
 * missing while the others are still shown.
 */
export function parseCoachWorkbenchReport(raw: Raw) {
  // `record` yields an object even when there is no workbench, so taking the sections out of it
  // does not throw.
  const { tasks, today, quality } = record(raw.workbench);
  // Parsed ahead of the result because their number is the fallback for `lessonTotal`: 20 lessons
  // without a stated total count as 20. A stated total may be larger than the list.
  const lessons = records(raw.lessons).map(parseTaughtLesson);
  return {
    byCoach: records(raw.byCoach).map(parseLabor),
    byLessonType: records(raw.byLessonType).map((row) => ({
      type: text(row.type),
      label: text(row.label),
      ...parseLabor(row),
    })),
    /** The most recent of `lessonTotal`. */
    lessons,
    lessonTotal: num(raw.lessonTotal, lessons.length),
    workbench: {
      tasks: recordOrNull(tasks, parseTasks),
      today: recordOrNull(today, parseToday),
      quality: recordOrNull(quality, parseQuality),
    },
  };
}
