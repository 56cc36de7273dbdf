import { Image, StyleSheet } from 'react-native';

import { colors } from '@/components/ui';

/** A QR code that the backend sent as a picture. */
export function QrPicture({ dataUri, label, size }: { dataUri: string; label: string; size: number }) {
  return (
    <Image
      source={{ uri: dataUri }}
      aria-label={label}
      resizeMode="contain"
      style={[styles.code, { width: size, height: size }]}
    />
  );
}

const styles = StyleSheet.create({
  code: { alignSelf: 'center', backgroundColor: colors.white },
});
