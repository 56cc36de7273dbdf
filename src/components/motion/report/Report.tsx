/*
 * Lays out one analysis, from its video and score through the findings to feedback and sharing.
 * `segmentsOf` splits the report; the chosen segment feeds the insight, radar, issue and risk
 * cards, while the video, hero, camera warning, summary, strengths and moments stay with the whole
 * report. No state is held here: the parent keeps the selection and the feedback, and has to pass
 * new values back before a tap shows.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Block, Chip, colors, Icon, spacing } from '@/components/ui';
import { joined } from '@/lib/format/text';
import { buildMotionPoster } from '@/lib/motion/api';
import { momentsOf } from '@/lib/motion/moments';
import { analysisTime, segmentsOf } from '@/lib/motion/rules';
import type { MotionAnalysis } from '@/lib/motion/types';

import { KeyChips } from '../KeyChips';
import { prose } from '../Remark';
import { ScoreHero } from '../scores';
import { ShareActions } from '../ShareActions';
import {
  CameraWarning,
  InsightCard,
  IssueCards,
  RadarCard,
  RiskCard,
  StrengthsCard,
  TrophyBadge,
} from './findings';
import { Moments } from './Moments';
import { VideoCard } from './VideoCard';

/**
 * The keys are what `onFeedback` receives and what `feedback` is compared with. The texts are only
 * labels.
 */
const FEEDBACK = { useful: '有用', useless: '没用' };

interface ReportProps {
  report: MotionAnalysis;
  /**
   * A position among the segments, counted from 0.
   */
  selected: number;
  onSelect: (segment: number) => void;
  /**
   * Empty until an answer is given, which also keeps the thanks hidden.
   */
  feedback: string;
  onFeedback: (feedback: string) => void;
  onShare: () => void;
}

export function Report({ report, selected, onSelect, feedback, onFeedback, onShare }: ReportProps) {
  const segments = segmentsOf(report);
  // Decides where things go. A single segment needs no chips, its title moves into the hero, and
  // the strengths are listed. With several, the title goes into the insight card and the radar
  // names its shot.
  const several = segments.length > 1;
  // Keeps the chips and the cards on the same segment if the selection is too high: 3 with two
  // segments becomes 1. Without segments it becomes -1, which finds nothing, and the report itself
  // is used below.
  const shown = Math.min(selected, segments.length - 1);
  const segment = segments[shown] ?? report;
  const { insight } = segment;

  // `!!` turns a text into a boolean before `&&`, so an empty one leaves no bare string outside a
  // `Text`. The chip keys are positions written as strings, which is why `onChange` converts them
  // back.
  return (
    <>
      <VideoCard
        uri={report.videoUrl}
        poster={report.coverUrl}
        startMs={report.clipStartMs}
        endMs={report.clipEndMs}
      />
      <ScoreHero
        label={joined([report.profileName, report.sportLabel, report.shotLabel, '综合评分'])}
        score={report.overall}
        line={analysisTime(report)}
        right={!several && !!insight?.title && <TrophyBadge onHero title={insight.title} />}
      />
      {several && (
        <KeyChips
          options={segments.map(({ shotLabel, overall }, n) => ({
            key: String(n),
            label: `${shotLabel} ${overall}`,
          }))}
          value={String(shown)}
          onChange={(key) => onSelect(Number(key))}
        />
      )}
      {insight && <InsightCard insight={insight} withTitle={several} />}
      {!report.cameraOk && <CameraWarning cameraNote={report.cameraNote} cameraTip={report.cameraTip} />}
      {!!report.summary && (
        <Block title="总体评价">
          <Text style={prose.body}>{report.summary}</Text>
        </Block>
      )}
      <RadarCard segment={segment} oneOfSeveral={several} />
      {!several && <StrengthsCard strengths={report.strengths} />}
      <IssueCards issues={segment.issues} drills={segment.drills} />
      {insight && <RiskCard risks={insight.risks} />}
      <Moments moments={momentsOf(report.frames, report.framePhases)} />

      <Block
        title="继续追问这次分析"
        icon="chatbubbles-outline"
        aside={<Icon name="chevron-forward" size={16} color={colors.inkTertiary} />}
        onPress={() => router.push({ pathname: '/motion/ask', params: { id: report.id } })}
      >
        <Text style={prose.hint}>比如「我最该先改哪一项」「这些在家怎么练」</Text>
      </Block>
      <Block
        title="这次结果对你有帮助吗？"
        aside={
          <View style={styles.choices}>
            {Object.entries(FEEDBACK).map(([value, label]) => (
              <Chip
                key={value}
                label={label}
                selected={value === feedback}
                onPress={() => onFeedback(value)}
              />
            ))}
          </View>
        }
      >
        {!!feedback && <Text style={prose.hint}>谢谢反馈，我们会据此改进分析</Text>}
      </Block>

      <Text style={prose.footnote}>分享的是这一次的评分和建议；想分享几次下来的变化，去成长档案。</Text>
      <ShareActions
        shareTitle="分享这次结果"
        onShare={onShare}
        buildPoster={() => buildMotionPoster(report.id)}
      />
      <Text style={prose.footnote}>
        评分由QuennelMyrrow AI 动作分析根据视频画面给出，仅作训练参考，具体以教练现场指导为准。
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  choices: { flexDirection: 'row', gap: spacing.sm },
});
