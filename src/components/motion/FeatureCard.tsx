/*
 * Introduces the motion analysis with numbered steps, a line of sports, a share button and a start
 * button. It keeps no state: starting is left to the caller, while sharing goes directly to
 * `shareMotionFeature`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Block, Button, colors, radius, spacing, textStyles } from '@/components/ui';
import { shareMotionFeature } from '@/lib/share/shares';

import { prose } from './Remark';

/**
 * The place in the list gives the number shown, counted from 1. The text is also the React key, so
 * no two steps may read the same.
 */
const STEPS = ['选人和项目', '传视频框出要分析的一段', '看评分和训练建议'];

export function FeatureCard({ sports, onStart }: { sports: string; onStart: () => void }) {
  return (
    <Block
      title="QuennelMyrrow AI 动作分析"
      aside={
        <Button
          title="分享功能"
          icon="share-social-outline"
          variant="soft"
          size="sm"
          onPress={shareMotionFeature}
        />
      }
    >
      <Text style={prose.detail}>传一段训练视频，AI 逐项打分、指出问题、给训练建议</Text>
      <View style={styles.steps}>
        {STEPS.map((step, n) => (
          <View key={step} style={styles.step}>
            <Text style={styles.number}>{n + 1}</Text>
            <Text style={styles.stepText}>{step}</Text>
          </View>
        ))}
      </View>
      <Text style={prose.hint}>{sports}</Text>
      <Button title="开始分析" icon="videocam" size="lg" onPress={onStart} />
      <Text style={prose.footnote}>分享功能 = 推荐别人来体验，不含任何人的成绩</Text>
    </Block>
  );
}

/**
 * Width and line height of `number` are both 24, which makes a circle with the pill radius and
 * centres the digit vertically; change them together.
 */
const styles = StyleSheet.create({
  steps: { flexDirection: 'row', gap: spacing.sm },
  step: {
    flex: 1,
    alignItems: 'center',
    gap: 6,
    padding: 10,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  number: {
    ...textStyles.link,
    width: 24,
    lineHeight: 24,
    textAlign: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  stepText: { ...textStyles.caption, lineHeight: 17, textAlign: 'center' },
});
