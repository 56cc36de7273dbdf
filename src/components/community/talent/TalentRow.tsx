/*
 * Shows one talent as a card in a list: portrait, name, identity, role and place above the three
 * figures. Pressing it opens the talent's page through the pane navigation, and the card takes an
 * extra style from the split selection.
 */
import { StyleSheet, Text, View } from 'react-native';

import { PlaceLine } from '@/components/location/PlaceLine';
import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { Avatar, Card, colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { identityTint, talentPlace, type Talent } from '@/lib/community/talents';
import { usePaneNav } from '@/lib/navigation/pane';

import { TalentFigures } from './TalentFigures';

export function TalentRow({ item }: { item: Talent }) {
  const { push } = usePaneNav();
  // Takes the route's pattern and the id separately, so both must keep matching the path that
  // `open` pushes.
  const selection = useSplitSelectStyle('/talent/[id]', item.id);
  const tint = identityTint(item);
  // Without an id there is no page to go to. `open` is then undefined, which leaves the card
  // without a press handler and also hides the chevron.
  const open = item.id ? () => push(`/talent/${item.id}`) : undefined;
  // The selection style comes last in the list, so it wins over the card's own where both set the
  // same property.
  return (
    <Card role="article" aria-label={item.name} onPress={open} style={[styles.card, selection]}>
      <View style={styles.top}>
        <Avatar uri={item.avatar} name={item.name} size={56} />
        <View style={styles.texts}>
          <View style={styles.nameLine}>
            <Text numberOfLines={1} style={styles.name}>
              {item.name}
            </Text>
            <Text style={[styles.badge, { color: tint, borderColor: tint }]}>{item.identityLabel}</Text>
          </View>
          <Text numberOfLines={1} style={textStyles.detailMuted}>
            {item.roleTitle}
          </Text>
          <PlaceLine>{talentPlace(item)}</PlaceLine>
        </View>
        {open && <Icon name="chevron-forward" size={16} color={colors.inkDisabled} />}
      </View>
      <View style={styles.figures}>
        <TalentFigures talent={item} />
      </View>
    </Card>
  );
}

/**
 * The name may shrink while the badge may not: a long name is cut to one line and the identity
 * stays readable.
 */
const styles = StyleSheet.create({
  card: { gap: spacing.md, padding: 14 },
  top: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: 3 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...textStyles.heading, flexShrink: 1 },
  badge: { ...textStyles.tag, paddingHorizontal: 5, lineHeight: 16, borderWidth: 1, borderRadius: 5 },
  figures: { paddingVertical: spacing.sm, borderRadius: radius.md, backgroundColor: colors.bg },
});
