/*
 * Shows how to place the camera for a shot, with a picture of the setup above four facts. The
 * picture is looked up by sport and shot together; where there is none, a general view chosen by
 * the camera's angle takes its place.
 */
import { Image, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { cameraArtByShot, cameraIcons } from '@/lib/motion/cameraArt';
import type { MotionCamera } from '@/lib/motion/types';

import { prose } from './Remark';

/**
 * Anything other than 0 or 180 gives the side view: 90, 45 and also null.
 */
function genericArt(angle: number | null) {
  if (angle === 0) return cameraIcons.front;
  return angle === 180 ? cameraIcons.back : cameraIcons.side;
}

interface CameraGuidanceProps {
  sport: string;
  shotType: string;
  camera: MotionCamera;
}

export function CameraGuidance({ sport, shotType, camera }: CameraGuidanceProps) {
  // The keys are the labels on screen, and `Object.entries` keeps the order written here, so
  // reordering these lines reorders the facts.
  const facts = {
    站位: camera.position,
    镜头高度: camera.height,
    距离: camera.distance,
    方向: camera.orientation,
  };
  return (
    <View style={styles.block}>
      <View style={styles.head}>
        <Icon name="camera-outline" size={16} color={colors.primary} />
        <Text style={textStyles.link}>这样拍最准</Text>
      </View>
      <View style={styles.frame}>
        <Image
          alt="机位示意图"
          source={cameraArtByShot[`${sport}:${shotType}`] ?? genericArt(camera.angle)}
          resizeMode="contain"
          style={styles.art}
        />
      </View>
      <View style={styles.facts}>
        {Object.entries(facts).map(([label, value]) => (
          <View key={label} style={styles.fact}>
            <Text style={textStyles.microFaint}>{label}</Text>
            <Text style={textStyles.label}>{value}</Text>
          </View>
        ))}
      </View>
      <Text style={prose.hint}>机位不对会让评分偏差，尽量按上面的位置拍。</Text>
    </View>
  );
}

/**
 * Each `fact` takes half the width, so four make two rows, and the space between them is padding.
 * A column gap would make two halves wider than the row and put each fact on a line of its own.
 */
const styles = StyleSheet.create({
  block: { gap: spacing.md, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  frame: { aspectRatio: 3 / 2, overflow: 'hidden', borderRadius: radius.sm },
  art: { width: '100%', height: '100%' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.md },
  fact: { width: '50%', gap: 2, paddingRight: spacing.sm },
});
