import { lazy, Suspense } from 'react';
import { View } from 'react-native';

import { colors } from '@/lib/theme/tokens';

// The encoder is loaded with the first code that is shown.
const QrSymbol = lazy(async () => ({ default: (await import('./QrSymbol')).QrSymbol }));

export function QrCodeView({ value, size = 220 }: { value: string; size?: number }) {
  return (
    <Suspense fallback={<View style={{ width: size, height: size, backgroundColor: colors.white }} />}>
      <QrSymbol value={value} size={size} />
    </Suspense>
  );
}
