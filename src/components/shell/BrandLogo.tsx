import { Image, type ImageStyle, type StyleProp } from 'react-native';

export function BrandLogo({ size, style }: { size: number; style?: StyleProp<ImageStyle> }) {
  return (
    <Image
      source={require('../../../assets/logo.png')}
      resizeMode="contain"
      aria-hidden
      style={[{ width: size, height: size }, style]}
    />
  );
}
