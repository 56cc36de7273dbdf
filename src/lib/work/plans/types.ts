import { num, records, text, type Raw } from '@/lib/read/fields';

export type StoreDailyOverview = ReturnType<typeof parseDailyOverview>;

export const parseDailyOverview = (raw: Raw) => ({
  scheduleCount: num(raw.scheduleCount),
  enrolledCount: num(raw.enrolledCount),
  totalQuota: num(raw.totalQuota),
  vacancyCount: num(raw.vacancyCount),
  alternateCount: num(raw.alternateCount),
  riskCancelCount: num(raw.riskCancelCount),
  /** The lessons that are short of people to run. */
  riskSchedules: records(raw.riskSchedules).map((lesson) => ({
    id: num(lesson.id),
    name: text(lesson.name),
    startMin: num(lesson.startMin),
    useCount: num(lesson.useCount),
    minUseCount: num(lesson.minUseCount),
  })),
});
