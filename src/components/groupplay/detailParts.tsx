// What the pages of a store's play and of a member's play have in common.

import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Card, colors, PillWrap, spacing, TextPill, textStyles } from '@/components/ui';
import { Section } from '@/components/venue/Section';
import { vacancyText } from '@/lib/groupplay/labels';

interface PlayHeadProps {
  title: string;
  sport?: string;
  /**
   * Left out, it counts as false and the 我发起的 pill is not drawn.
   */
  isOwn?: boolean;
  missing: number;
  /**
   * Goes into the wording of the vacancy pill and also picks its tint, grey-toned secondary ink
   * instead of the accent.
   */
  cancelled: boolean;
  /** The play's facts. */
  children: ReactNode;
}

/**
 * The vacancy pill is drawn in any case, the other two on condition. An empty sport is turned into
 * false first, since React Native does not accept bare strings outside a Text.
 */
export function PlayHead({ title, sport, isOwn, missing, cancelled, children }: PlayHeadProps) {
  return (
    <Card padded style={styles.head}>
      <Text role="heading" style={textStyles.headline}>
        {title}
      </Text>
      <PillWrap>
        {!!sport && <TextPill text={sport} tint={colors.primary} />}
        {isOwn && <TextPill filled text="我发起的" tint={colors.primary} />}
        <TextPill
          text={vacancyText(missing, cancelled)}
          tint={cancelled ? colors.inkSecondary : colors.accent}
        />
      </PillWrap>
      {children}
    </Card>
  );
}

/**
 * Without text the whole section goes, so no heading stands over an empty space.
 */
export function PlayDescription({ text }: { text: string }) {
  if (!text) return null;
  return (
    <Section title="球局说明">
      <Text style={styles.description}>{text}</Text>
    </Section>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.md },
  description: { ...textStyles.bodyMuted, marginTop: spacing.sm, lineHeight: 23 },
});
