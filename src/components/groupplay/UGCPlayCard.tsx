import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { cardStyles } from '@/components/match/cardStyles';
import { PlayFold } from '@/components/match/Fold';
import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { Card, colors, IconLine, spacing, textStyles } from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { feeText, levelText, playTimeText } from '@/lib/groupplay/labels';
import { vacancy } from '@/lib/groupplay/rules';
import type { UserGroupPlay } from '@/lib/groupplay/types';
import { useNow } from '@/lib/load/useNow';
import { haversineKm } from '@/lib/location/coordinates';
import { creatorPlayRows } from '@/lib/match/cards';
import { usePaneNav } from '@/lib/navigation/pane';

interface UGCPlayCardProps {
  item: UserGroupPlay;
  userLat: number;
  userLon: number;
}

/** A play that a member runs, with its creator's other plays folded. */
export function UGCPlayCard({ item, userLat, userLon }: UGCPlayCardProps) {
  const nav = usePaneNav();
  const selection = useSplitSelectStyle('/usergroup/[id]', item.id);
  const { isShort, text } = vacancy(item, new Date(useNow()));
  const place = joined([
    item.locationName.trim(),
    distanceText(haversineKm(userLat, userLon, item.lat, item.lon)),
  ]);

  return (
    <Card
      role="article"
      aria-label={item.title}
      onPress={() => nav.push(`/usergroup/${item.id}`)}
      style={selection}
    >
      <View style={cardStyles.body}>
        <View style={cardStyles.line}>
          {!!item.sportName && <Tag text={item.sportName} color={colors.inkSecondary} />}
          <Text numberOfLines={1} style={[textStyles.title, cardStyles.fill]}>
            {item.title}
          </Text>
          {item.isCreator && <Tag text="我发起" color={colors.primary} />}
          {!item.isCreator && item.isJoined && <Tag text="已报名" color={colors.teal} />}
          {item.viewerPaymentRequired && <Tag text="待支付" color={colors.accent} />}
        </View>
        <View style={styles.facts}>
          <IconLine icon="time-outline" text={playTimeText(item)} />
          {!!place && <IconLine icon="location-outline" text={place} />}
          <IconLine
            icon="ribbon-outline"
            text={joined([levelText(item.levelMin, item.levelMax), feeText(item)])}
          />
        </View>
        <View style={cardStyles.line}>
          <Text style={[textStyles.title, cardStyles.fill]}>
            {`${item.currentPlayers}/${item.maxPlayers} 人`}
          </Text>
          <Text style={[textStyles.label, { color: isShort ? colors.accent : colors.inkTertiary }]}>
            {text}
          </Text>
        </View>
      </View>
      <PlayFold key={item.id} rows={creatorPlayRows(item)} onOpen={(id) => router.push(`/usergroup/${id}`)} />
    </Card>
  );
}

const styles = StyleSheet.create({
  facts: { gap: spacing.xs },
});
