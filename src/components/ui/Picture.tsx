import { Image } from 'expo-image';
import { StyleSheet } from 'react-native';

import { colors } from '@/lib/theme/tokens';

import type { PictureProps } from './Picture.types';

/** A cached picture, cropped to its box. The box has a pale colour while it loads, and when there is none. */
export function Picture({ uri, alt = '', style, ...image }: PictureProps) {
  return (
    <Image
      accessibilityLabel={alt}
      contentFit="cover"
      cachePolicy="memory-disk"
      recyclingKey={uri}
      {...image}
      source={uri ? { uri } : null}
      style={[styles.placeholder, style]}
    />
  );
}

const styles = StyleSheet.create({
  placeholder: { backgroundColor: colors.surfaceAlt },
});
