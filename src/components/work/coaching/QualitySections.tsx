/*
 * Lays out a coach's teaching figures and trial figures as two sections of stat tiles, with a
 * monthly review trend in between when there is one. It computes no rates itself: values arrive
 * ready in quality, and the code adds units, tints and hints that spell out the counts behind a
 * rate.
 */
import { Card, colors } from '@/components/ui';
import { KV, Section, StatRow, StatTile } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import type { CoachQuality } from '@/lib/work/coaching/workbench';

const { amber, teal, violet } = colors;

/** The end of a coach's review: how their lessons went, and their trials. */
export function QualitySections({ quality }: { quality?: CoachQuality }) {
  // Without quality the labels still stand, with undefined values and no hints, so the layout is
  // there before the figures. Missing rates use ?? and not ||, so a real 0 stays 0 and only null
  // or undefined becomes —. Pending feedback takes the accent colour above zero and a quiet one at
  // 0 or when absent. The !! before the trend's length matters because a bare 0 would otherwise be
  // rendered as a child.
  return (
    <>
      <Section title="教学质量" hint="仅统计已完成课程；上座率与满班率只看班课">
        <StatRow>
          <StatTile label="完成课程" value={quality?.completedLessons} unit="节" />
          <StatTile label="上课人次" value={quality?.arrived} unit="人次" tint={amber} />
          <StatTile
            label="班课上座率"
            value={quality?.classSeatRate}
            unit="%"
            tint={teal}
            hint={quality && `到课 ${quality.classArrived} / 名额 ${quality.classCapacity}`}
          />
          <StatTile
            label="满班率"
            value={quality?.classFullRate}
            unit="%"
            tint={violet}
            hint={quality && `${quality.fullClassLessons} / ${formatNumber(quality.classLessons)} 节班课`}
          />
          <StatTile
            label="教学反馈已完成"
            value={quality?.teachingPublished}
            unit="人"
            tint={teal}
            hint={
              quality && `应写 ${quality.teachingExpected} · 完成率 ${quality.teachingFeedbackRate ?? '—'}%`
            }
          />
          <StatTile
            label="教学反馈未完成"
            value={quality?.teachingPending}
            unit="人"
            tint={quality?.teachingPending ? colors.accent : colors.inkSecondary}
          />
          <StatTile label="学员评价" value={quality?.reviewCount} unit="条" />
          <StatTile label="评价平均分" value={quality?.averageRating} unit="星" tint={amber} />
        </StatRow>
        {!!quality?.reviewTrend.length && (
          <Card padded>
            {quality.reviewTrend.map(({ month, count, rating }) => (
              <KV key={month} k={month} v={`${formatNumber(count)} 条 · ${rating ?? '—'} 星`} />
            ))}
          </Card>
        )}
      </Section>

      <Section title="体验与转化">
        <StatRow>
          <StatTile label="体验" value={quality?.trials} unit="人" />
          <StatTile label="成单" value={quality?.convertedTrials} unit="人" tint={violet} />
          <StatTile label="体验成单率" value={quality?.trialConversionRate} unit="%" tint={teal} />
          <StatTile
            label="体验反馈完成率"
            value={quality?.feedbackRate}
            unit="%"
            tint={amber}
            hint={quality && `已反馈 ${quality.feedbackCount} / 已体验 ${quality.completedTrials}`}
          />
        </StatRow>
      </Section>
    </>
  );
}
