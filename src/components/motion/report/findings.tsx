/*
 * Turns the findings of an analysis into cards that hold no state and draw from their props alone.
 * The insight, strengths and risk cards return null when they have nothing to say, so a caller can
 * render them unchecked. The camera warning and the radar always draw, which leaves that decision
 * to the caller. Longer texts share the `prose` styles.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Block, Card, colors, Icon, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import { joined } from '@/lib/format/text';
import type { ReportSegment } from '@/lib/motion/rules';
import type { MotionAnalysis, MotionInsight } from '@/lib/motion/types';

import { prose, Remark } from '../Remark';
import { ScoreBar } from '../scores';
import { MotionRadar } from './MotionRadar';

/**
 * `onHero` changes the icon, text and background colours together for use on the coloured hero,
 * and centres the badge. Its styles come last in the arrays so that they win.
 */
export function TrophyBadge({ title, onHero }: { title: string; onHero?: boolean }) {
  return (
    <View style={[styles.badge, onHero && styles.badgeOnHero]}>
      <Icon name="trophy" size={15} color={onHero ? colors.star : colors.amber} />
      <Text numberOfLines={2} style={[styles.badgeText, onHero && styles.badgeTextOnHero]}>
        {title}
      </Text>
    </View>
  );
}

/** `withTitle` is false for a single shot, whose title is in the hero. */
export function InsightCard({ insight, withTitle }: { insight: MotionInsight; withTitle: boolean }) {
  const { level, confidence, stage } = insight;
  // Emptied before the check below, so a single shot that has nothing but a title gets no card;
  // the hero already shows it.
  const title = withTitle ? insight.title : '';
  // The confidence is left out of this check because it is drawn only beneath a level. Counting it
  // would allow an empty card.
  if (!level && !stage && !title) return null;
  // The confidence is compared with null, so 0 is still shown as 0%. If the joined text is empty,
  // its line is left out.
  const facts = joined([
    level?.range && `参考区间 ${level.range}`,
    confidence !== null && `分析置信度 ${confidence}%`,
  ]);

  return (
    <Card padded style={styles.card}>
      {!!title && <TrophyBadge title={title} />}
      {level && (
        <View style={styles.lines}>
          <Text style={textStyles.heading}>参考 {level.label}</Text>
          {!!facts && <Text style={prose.detail}>{facts}</Text>}
          <Text style={prose.hint}>看相对变化更有意义，单次评级仅供参考</Text>
        </View>
      )}
      {!!stage && <Text style={prose.body}>{stage}</Text>}
    </Card>
  );
}

/**
 * Does not look at `cameraOk`, so render it only when the camera position was a problem. An empty
 * note is replaced by a general explanation.
 */
export function CameraWarning({ cameraNote, cameraTip }: Pick<MotionAnalysis, 'cameraNote' | 'cameraTip'>) {
  return (
    <Block title="这段的机位会影响准确度" icon="videocam-outline" tint={colors.accent} style={styles.warning}>
      <Text style={prose.detail}>
        {cameraNote || '这个角度有些项目看不准，受影响的维度只给了中性分，没有因此扣分。'}
      </Text>
      <Text style={prose.detail}>下次这样拍：{cameraTip}</Text>
    </Block>
  );
}

/**
 * The chart and the list below it read the same `dimensions`, so their order and scores agree. The
 * segment's summary appears only among several; a single shot leaves it to the report's own
 * summary block.
 */
export function RadarCard({ segment, oneOfSeveral }: { segment: ReportSegment; oneOfSeveral: boolean }) {
  return (
    <Block title={joined([oneOfSeveral && segment.shotLabel, '能力雷达'])}>
      <MotionRadar axes={segment.dimensions} />
      <Text style={textStyles.label}>维度详情</Text>
      {segment.dimensions.map(({ key, label, score, note }) => (
        <View key={key} style={styles.lines}>
          <ScoreBar label={label} score={score} />
          {!!note && <Text style={styles.note}>{note}</Text>}
        </View>
      ))}
      {oneOfSeveral && !!segment.summary && <Text style={prose.detail}>{segment.summary}</Text>}
    </Block>
  );
}

/**
 * The texts serve as keys and therefore have to differ from one another.
 */
export function StrengthsCard({ strengths }: { strengths: readonly string[] }) {
  if (strengths.length === 0) return null;
  return (
    <Block title="亮点表现">
      {strengths.map((strength) => (
        <View key={strength} style={styles.strength}>
          <Icon name="checkmark-circle" size={18} color={colors.teal} />
          <Text style={[prose.body, styles.strengthText]}>{strength}</Text>
        </View>
      ))}
    </Block>
  );
}

/** Each drill belongs to the issue at the same position. Further drills are shown on their own. */
export function IssueCards({ issues, drills }: Pick<ReportSegment, 'issues' | 'drills'>) {
  // With two issues and three drills, the first two drills go into the issue blocks and `slice(2)`
  // leaves the third for a block of its own. With fewer drills than issues, the later issues show
  // no suggestion and the slice is empty. `Remark` drops an empty impact or tip by itself, but a
  // tinted one is drawn even without text, so the drill is checked here.
  return (
    <>
      {issues.map(({ title, detail, impact, tip }, n) => (
        <Block key={n} title={title} icon="alert-circle" tint={colors.amber}>
          <Text style={prose.body}>{detail}</Text>
          <Remark label="会带来什么问题" text={impact} />
          <Remark label="技术提示" text={tip} />
          {drills[n] && <Remark tinted label={`改进建议 · ${drills[n].title}`} text={drills[n].detail} />}
        </Block>
      ))}
      {drills.slice(issues.length).map(({ title, detail }, n) => (
        <Block key={n} title={`改进建议 · ${title}`}>
          <Text style={prose.detail}>{detail}</Text>
        </Block>
      ))}
    </>
  );
}

export function RiskCard({ risks }: Pick<MotionInsight, 'risks'>) {
  // Without risks the closing advice about pain disappears too, as it belongs to this card.
  if (risks.length === 0) return null;
  return (
    <Block title="负荷风险信号" icon="pulse" tint={colors.accent}>
      {risks.map(({ title, detail, advice }, n) => (
        <View key={n} style={styles.lines}>
          <Text style={textStyles.label}>{title}</Text>
          {!!detail && <Text style={prose.detail}>{detail}</Text>}
          {!!advice && <Text style={prose.detail}>建议：{advice}</Text>}
        </View>
      ))}
      <Text style={prose.hint}>这是根据画面给的提醒，不是诊断；已经疼痛请找医生或康复师。</Text>
    </Block>
  );
}

/**
 * `note` is indented by a fixed 72 to sit under the track of `ScoreBar`, whose label is 64 wide
 * and followed by a gap. A change to that label width needs a change here.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  lines: { gap: spacing.xs },
  badge: {
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: 6,
    paddingHorizontal: spacing.md,
    paddingVertical: 6,
    borderRadius: radius.lg,
    backgroundColor: withAlpha(colors.amber, 0.14),
  },
  badgeOnHero: { alignSelf: 'center', backgroundColor: withAlpha(colors.white, 0.18) },
  badgeText: { ...textStyles.label, flexShrink: 1 },
  badgeTextOnHero: { color: colors.white },
  warning: { borderWidth: 1, borderColor: colors.accent },
  note: { ...prose.hint, marginLeft: 72 },
  strength: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  strengthText: { flex: 1 },
});
