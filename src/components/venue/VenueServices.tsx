/*
 * The services card of a venue: a tile for each service it offers, its three partial scores, and
 * the trial class block where the venue supports it. Which tiles appear is decided by
 * offeredServices, and a pressed tile passes its tab to onBook, so the parent does the navigation.
 * The line between tiles and scores is drawn only when both are there.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, radius, spacing, textStyles, tintBg, type IconName } from '@/components/ui';
import { rating } from '@/lib/format/display';
import { hasSubScores, offeredServices, type ServiceTab } from '@/lib/venue/rules';
import type { StadiumDetail } from '@/lib/venue/types';

import { TrialBlock } from './TrialBlock';

/**
 * Being a Record over ServiceTab, it must have an entry for each tab: a new one does not compile
 * until it has a label, icon and tint here. The order on screen comes from offeredServices, not
 * from this table.
 */
const TILES: Record<ServiceTab, { label: string; icon: IconName; tint: string }> = {
  space: { label: '场地预约', icon: 'calendar', tint: colors.primary },
  course: { label: '课程预约', icon: 'school', tint: colors.teal },
  play: { label: '球局预约', icon: 'people', tint: colors.violet },
};

interface VenueServicesProps {
  /**
   * Never null here, so the parent renders this card only after the detail has loaded.
   */
  detail: StadiumDetail;
  onBook: (tab: ServiceTab) => void;
}

export function VenueServices({ detail, onBook }: VenueServicesProps) {
  const services = offeredServices(detail);
  const hasTiles = services.length > 0;
  const hasScores = hasSubScores(detail);
  // Without this an empty padded card would remain on the page.
  if (!hasTiles && !hasScores) return null;

  return (
    <Card padded style={styles.card}>
      {hasTiles && (
        <View style={styles.row}>
          {services.map((tab) => (
            <Pressable key={tab} role="button" onPress={() => onBook(tab)} style={styles.cell}>
              <View style={[styles.plate, { backgroundColor: tintBg(TILES[tab].tint) }]}>
                <Icon name={TILES[tab].icon} size={22} color={TILES[tab].tint} />
              </View>
              <Text style={styles.tileLabel}>{TILES[tab].label}</Text>
            </Pressable>
          ))}
        </View>
      )}
      {hasTiles && hasScores && <View style={styles.hairline} />}
      {hasScores && (
        <View style={styles.row}>
          <ScoreCell label="环境" value={detail.envScore} />
          <ScoreCell label="服务" value={detail.serviceScore} />
          <ScoreCell label="性价比" value={detail.priceScore} />
        </View>
      )}
      {detail.supportEdu && <TrialBlock stadiumId={detail.id} />}
    </Card>
  );
}

/**
 * A score of 0 shows as a dash, so the three cells keep their places when one of them has no
 * value.
 */
function ScoreCell({ label, value }: { label: string; value: number }) {
  return (
    <View style={styles.cell}>
      <Text style={textStyles.figure}>{value ? rating(value) : '-'}</Text>
      <Text style={textStyles.captionFaint}>{label}</Text>
    </View>
  );
}

/**
 * Tiles and scores share the cell style, whose flex of 1 divides a row evenly: two tiles take half
 * each, three take a third each and then stand in line with the scores below.
 */
const styles = StyleSheet.create({
  card: { gap: 14 },
  row: { flexDirection: 'row' },
  cell: { flex: 1, alignItems: 'center' },
  plate: { width: 46, height: 46, alignItems: 'center', justifyContent: 'center', borderRadius: radius.lg },
  tileLabel: { ...textStyles.label, marginTop: spacing.sm },
  hairline: { height: StyleSheet.hairlineWidth, backgroundColor: colors.border },
});
