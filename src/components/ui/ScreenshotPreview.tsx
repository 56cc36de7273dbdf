import { Pressable, StyleSheet } from 'react-native';

import { colors } from '@/lib/theme/tokens';
import { withAlpha } from '@/lib/theme/withAlpha';

import { Layer } from './Layer';
import { LightStatusBar } from './LightStatusBar';
import { Picture } from './Picture';

interface ScreenshotPreviewProps {
  uri: string;
  /** How much of the screen's height the picture may take. */
  height: `${number}%`;
  onClose: () => void;
}

/** Shows one picture over the dimmed screen, while it is mounted. A tap anywhere closes it. */
export function ScreenshotPreview({ uri, height, onClose }: ScreenshotPreviewProps) {
  return (
    <Layer label="截图预览" onClose={onClose}>
      <LightStatusBar />
      <Pressable role="button" aria-label="关闭预览" onPress={onClose} style={styles.stage}>
        <Picture uri={uri} contentFit="contain" style={[styles.picture, { height }]} />
      </Pressable>
    </Layer>
  );
}

const styles = StyleSheet.create({
  stage: { flex: 1, justifyContent: 'center', backgroundColor: withAlpha(colors.black, 0.9) },
  picture: { width: '100%', backgroundColor: 'transparent' },
});
