/*
 * Builds an SVG from the axes, wraps it in HTML and shows it in an `HtmlView`. The box lets
 * touches through to the page behind the chart.
 */
import { StyleSheet, View } from 'react-native';

import { colors } from '@/components/ui';
import { HtmlView } from '@/lib/device/HtmlView';
import { RADAR_ASPECT, radarHtml, radarSvg, type RadarAxis } from '@/lib/motion/radar';

const PALETTE = { color: colors.primary, ink: colors.inkSecondary, grid: colors.borderStrong };

export function MotionRadar({ axes }: { axes: readonly RadarAxis[] }) {
  return (
    <View style={styles.box}>
      <HtmlView label="能力雷达图" html={radarHtml(radarSvg(axes, PALETTE))} />
    </View>
  );
}

/**
 * `aspectRatio` is width over height, so its inverse here means that `RADAR_ASPECT` is height over
 * width.
 */
const styles = StyleSheet.create({
  // If it were wider, its labels would be larger than the page's headings.
  box: {
    width: '100%',
    maxWidth: 400,
    aspectRatio: 1 / RADAR_ASPECT,
    alignSelf: 'center',
    pointerEvents: 'none',
  },
});
