import type { ImageStyle, StyleProp } from 'react-native';

/** What the device's picture and the browser's have in common. */
export interface PictureProps {
  uri?: string | null;
  alt?: string;
  contentFit?: 'cover' | 'contain';
  /** A blur of the picture, shown while it loads. */
  placeholder?: { blurhash: string };
  /** Blurs the picture itself, by so many points. */
  blurRadius?: number;
  /** Milliseconds to fade in. */
  transition?: number;
  /** On the device: a recycled row drops its picture when this changes. The address, unless given. */
  recyclingKey?: string;
  /** On the device: 'memory' keeps the picture off the disk. */
  cachePolicy?: 'memory' | 'memory-disk';
  onLoad?: (event: { source: { width: number; height: number } }) => void;
  onError?: () => void;
  style?: StyleProp<ImageStyle>;
}
