/*
 * Supplies the titled card, the labelled remark and the text styles for longer passages that
 * motion screens are built from. Both components only draw their props and keep no state, and the
 * remark takes its text style from `prose`.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Card,
  colors,
  Icon,
  radius,
  spacing,
  textStyles,
  type CardProps,
  type IconName,
} from '@/components/ui';

/**
 * `tint` colours the icon alone, so it has no effect without one.
 */
interface PanelProps extends Pick<CardProps, 'onPress' | 'style' | 'children'> {
  title: string;
  icon?: IconName;
  tint?: string;
  right?: ReactNode;
}

/** A card under a title, of which the motion screens are made. */
export function Panel({ title, icon, tint = colors.primary, right, onPress, style, children }: PanelProps) {
  // With `onPress` the whole card is a button, and the title gives up its heading role because a
  // button's content is not exposed with roles of its own. The caller's `style` comes last, so it
  // can override the card's gap.
  return (
    <Card padded role={onPress && 'button'} onPress={onPress} style={[styles.card, style]}>
      <View style={styles.head}>
        {icon && <Icon name={icon} size={20} color={tint} />}
        <Text role={onPress ? undefined : 'heading'} style={styles.title}>
          {title}
        </Text>
        {right}
      </View>
      {children}
    </Card>
  );
}

/** A text under its label; tinted, it stands out in a box. Nothing without a text. */
export function Remark({ label, text, tinted }: { label: string; text: string; tinted?: boolean }) {
  if (!text && !tinted) return null;
  return (
    <View style={[styles.remark, tinted && styles.tinted]}>
      <Text style={tinted ? textStyles.link : textStyles.label}>{label}</Text>
      <Text style={prose.detail}>{text}</Text>
    </View>
  );
}

/** Texts that run over several lines. */
export const prose = StyleSheet.create({
  body: { ...textStyles.body, lineHeight: 23 },
  detail: { ...textStyles.detailMuted, lineHeight: 20 },
  hint: { ...textStyles.captionFaint, lineHeight: 18 },
  footnote: { ...textStyles.captionFaint, lineHeight: 18, textAlign: 'center' },
});

/**
 * The title takes the free width, which moves `right` to the far edge of the head.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { ...textStyles.title, flex: 1 },
  remark: { gap: spacing.xs },
  tinted: { padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.primarySoft },
});
