/*
 * Lists the steps of an approval chain in order, each with its number, a title, a badge and
 * optional content below. The caller supplies the badge, and may replace the title, through
 * functions of the step and its index, so the steps themselves need no more than a `title`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { font, spacing } from '@/components/ui';
import { blockStyles, HrBadge, type HrTone } from '@/components/work/kit';

interface StepProgressProps<Step> {
  steps: readonly Step[];
  /**
   * The index counts from 0, while the number on screen counts from 1.
   */
  badge: (step: Step, index: number) => { text: string; tone: HrTone };
  /** What follows the step's number, in place of its title. */
  title?: (step: Step, index: number) => string;
  /** What stands under that line. */
  children?: (step: Step, index: number) => ReactNode;
}

/** An approval chain, step by step. */
export function StepProgress<Step extends { title: string }>(props: StepProgressProps<Step>) {
  // A custom title replaces just the words: the number is put in front either way, so index 0 with
  // the title `财务` gives `1. 财务`.
  const { steps, badge, title = (step) => step.title, children } = props;
  return (
    <View role="list" style={styles.steps}>
      {steps.map((step, index) => {
        const { text, tone } = badge(step, index);
        // Keyed by place, since the type of a step promises no id.
        return (
          <View key={index} role="listitem" style={blockStyles.inset}>
            <View style={blockStyles.row}>
              <Text style={styles.title}>{`${index + 1}. ${title(step, index)}`}</Text>
              <HrBadge tone={tone}>{text}</HrBadge>
            </View>
            {children?.(step, index)}
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  steps: { gap: spacing.sm },
  title: { ...blockStyles.body, flex: 1, fontWeight: font.weight.semibold },
});
