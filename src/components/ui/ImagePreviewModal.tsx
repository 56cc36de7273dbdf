import { lazy, Suspense } from 'react';
import { StyleSheet, View } from 'react-native';

import { clamp } from '@/lib/format/number';
import { colors } from '@/lib/theme/tokens';

import { Layer } from './Layer';
import { LightStatusBar } from './LightStatusBar';

// The gesture and animation libraries are heavy, and nothing else in the kit needs them.
const ImagePager = lazy(async () => ({ default: (await import('./ImagePager')).ImagePager }));

interface ImagePreviewModalProps {
  urls: readonly string[];
  index: number;
  onClose: () => void;
}

/** Shows pictures over the whole screen, while it is mounted. */
export function ImagePreviewModal({ urls, index, onClose }: ImagePreviewModalProps) {
  if (urls.length === 0) return null;
  return (
    <Layer label="图片预览" onClose={onClose}>
      <LightStatusBar />
      <View style={styles.stage}>
        <Suspense>
          <ImagePager urls={urls} firstPage={clamp(index, 0, urls.length - 1)} onClose={onClose} />
        </Suspense>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  stage: { flex: 1, backgroundColor: colors.black },
});
