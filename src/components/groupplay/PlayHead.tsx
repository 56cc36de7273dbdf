import type { ReactNode } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Card, colors, PillWrap, spacing, TextPill, textStyles } from '@/components/ui';
import { vacancyText } from '@/lib/groupplay/labels';

interface PlayHeadProps {
  title: string;
  sport?: string;
  isOwn?: boolean;
  missing: number;
  /** Why no more players are wanted. */
  closed: string;
  /** The play's facts. */
  children: ReactNode;
}

/** The head of a store's play and of a member's. */
export function PlayHead({ title, sport, isOwn, missing, closed, children }: PlayHeadProps) {
  return (
    <Card padded style={styles.head}>
      <Text role="heading" style={textStyles.headline}>
        {title}
      </Text>
      <PillWrap>
        {!!sport && <TextPill text={sport} tint={colors.primary} />}
        {isOwn && <TextPill filled text="我发起的" tint={colors.primary} />}
        <TextPill text={vacancyText(missing, closed)} tint={closed ? colors.inkSecondary : colors.accent} />
      </PillWrap>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  head: { gap: spacing.md },
});
