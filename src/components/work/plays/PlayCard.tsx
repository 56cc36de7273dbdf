/*
 * Shows one play as a pressable card: name and status, time and place, store, then the places
 * taken and the price. The wording, the status look and the rules come from shared helpers that
 * read `plan`, so the card itself only arranges them. The card and its share button report to
 * separate callbacks.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, font, Icon, textStyles } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';
import { playStatusOf } from '@/lib/work/plays/labels';
import { playVacancy } from '@/lib/work/plays/rules';
import { canSharePlay } from '@/lib/work/plays/sharing';
import { playCountNotes, playWhen } from '@/lib/work/plays/texts';
import type { PlayPlan } from '@/lib/work/plays/types';

import { playStyles } from './playStyles';

interface PlayCardProps {
  plan: PlayPlan;
  storeName: string;
  onPress: () => void;
  /**
   * Reached only where `canSharePlay` holds for the plan, since the button is not drawn otherwise.
   */
  onShare: () => void;
}

/**
 * With a `useCount` of 6 and a `totalCount` of 8 the card reads 6/8. The colour of that figure
 * does not come from these two numbers but from `playVacancy`, and it turns faint only when that
 * is exactly 0.
 */
export function PlayCard({ plan, storeName, onPress, onShare }: PlayCardProps) {
  return (
    <Card padded role="article" aria-label={plan.name} onPress={onPress} style={playStyles.card}>
      <View style={playStyles.line}>
        <Text numberOfLines={1} style={playStyles.name}>
          {plan.name}
        </Text>
        <Pill {...playStatusOf(plan.status)} />
        <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
      </View>
      <Text style={textStyles.detailMuted}>{joined([playWhen(plan), plan.spaceName])}</Text>
      <Text style={textStyles.captionFaint}>{`${storeName}${plan.isAlternate ? ' · 开启候补' : ''}`}</Text>
      <View style={[playStyles.line, styles.foot]}>
        <Text style={styles.places}>
          {'报名 '}
          <Text style={[styles.count, playVacancy(plan) === 0 && styles.full]}>
            {`${plan.useCount}/${plan.totalCount}`}
          </Text>
          {playCountNotes(plan)}
        </Text>
        <Text style={textStyles.title}>
          {formatCents(plan.price)}
          <Text style={styles.unit}>/人</Text>
        </Text>
        {canSharePlay(plan) && (
          <Button title="转发" icon="share-social-outline" variant="soft" size="sm" onPress={onShare} />
        )}
      </View>
    </Card>
  );
}

/**
 * `full` follows `count` in the style array, so it replaces just the colour and keeps the title
 * font. `places` takes the spare width, which pushes the price and the button to the right.
 */
const styles = StyleSheet.create({
  foot: { minHeight: 32 },
  places: { ...textStyles.captionMuted, flex: 1 },
  count: { ...textStyles.title, color: colors.primary },
  full: { color: colors.inkTertiary },
  unit: { ...textStyles.captionFaint, fontWeight: font.weight.regular },
});
