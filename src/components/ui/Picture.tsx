import { Image, type ImageProps } from 'expo-image';
import { StyleSheet } from 'react-native';

import { colors } from '@/lib/theme/tokens';

export interface PictureProps extends Omit<ImageProps, 'source'> {
  uri?: string | null;
}

/** A cached picture, cropped to its box. A quiet fill stands there while it loads, and when there is none. */
export function Picture({ uri, alt = '', style, ...image }: PictureProps) {
  return (
    <Image
      // In a browser `alt` itself only reaches the placeholder.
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
