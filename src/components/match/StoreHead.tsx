/*
 * Draws the pressable head of a store's card: club badge, then name and sport, then summary,
 * distance and an extra word. It holds no state and leaves the press to its caller.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, spacing, textStyles } from '@/components/ui';
import { Tag } from '@/components/venue/Tag';

import { ClubBadge } from './ClubBadge';
import { cardStyles } from './cardStyles';

interface StoreHeadProps {
  club: { clubName: string; clubLogo: string };
  name: string;
  sport: string;
  summary: string;
  distance: string;
  /** A word shown before the chevron. */
  more?: string;
  onPress: () => void;
}

/** The top of a card that stands for a store. */
export function StoreHead({ club, name, sport, summary, distance, more, onPress }: StoreHeadProps) {
  // `onPress` goes to Pressable as it is, so a handler with an optional parameter would receive
  // the press event in it; wrap such a handler in an arrow function. An empty `sport`, `distance`
  // or `more` leaves no element and no gap behind.
  return (
    <Pressable
      role="link"
      onPress={onPress}
      style={({ pressed }) => [styles.head, pressed && cardStyles.pressed]}
    >
      <ClubBadge name={club.clubName} logo={club.clubLogo} />
      <View style={cardStyles.line}>
        <Text numberOfLines={1} style={cardStyles.name}>
          {name}
        </Text>
        {!!sport && <Tag text={sport} color={colors.primary} />}
      </View>
      <View style={cardStyles.line}>
        <Text numberOfLines={1} style={[cardStyles.note, cardStyles.fill]}>
          {summary}
        </Text>
        {!!distance && <Text style={textStyles.captionFaint}>{distance}</Text>}
        {!!more && <Text style={styles.more}>{more}</Text>}
        <Icon name="chevron-forward" size={13} color={colors.inkTertiary} />
      </View>
    </Pressable>
  );
}

/**
 * The negative margin takes back part of the line's gap, so the word sits closer to the chevron.
 */
const styles = StyleSheet.create({
  head: { gap: 6, padding: spacing.md },
  more: { ...textStyles.captionMuted, marginRight: -spacing.xs },
});
