import { num, numberOrNull, record, records, text, type Raw } from '@/lib/read/fields';

export type CustomerAnalysisReport = ReturnType<typeof parseCustomerAnalysis>;

export function parseCustomerAnalysis(raw: Raw) {
  const stats = record(raw.memberStats);
  const trial = record(raw.trial);
  return {
    memberStats: {
      customerTotal: numberOrNull(stats.customerTotal),
      memberTotal: numberOrNull(stats.memberTotal),
      eduMemberCount: numberOrNull(stats.eduMemberCount),
      spaceMemberCount: numberOrNull(stats.spaceMemberCount),
    },
    trial: { converted: numberOrNull(trial.converted), conversionRate: numberOrNull(trial.conversionRate) },
    funnel: records(raw.funnel).map((row) => ({ stage: text(row.stage), count: num(row.count) })),
    channel: records(raw.channel).map((row) => ({
      channelId: numberOrNull(row.channelId),
      name: text(row.name),
      count: num(row.count),
    })),
    trend: records(raw.trend).map((row) => ({
      date: text(row.date),
      customers: num(row.customers),
      members: num(row.members),
    })),
    advisorRanking: records(raw.advisorRanking).map((row) => ({
      advisorId: num(row.advisorId),
      name: text(row.name),
      newCount: num(row.newCount),
      memberCount: num(row.memberCount),
    })),
    coachRanking: records(raw.coachRanking).map((row) => ({
      coachId: numberOrNull(row.coachId),
      name: text(row.name),
      score: num(row.score),
      reviewCount: num(row.reviewCount),
      badCount: num(row.badCount),
    })),
  };
}
