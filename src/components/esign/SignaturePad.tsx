import { useImperativeHandle, useRef, useState, type Ref } from 'react';
import { StyleSheet, View, type GestureResponderEvent } from 'react-native';
import Svg, { Path, Rect } from 'react-native-svg';

import { colors } from '@/components/ui';

export interface SignaturePadHandle {
  /** The drawing as a PNG data URL; empty when nothing was drawn. */
  read(): Promise<string>;
  clear(): void;
}

const PEN = '#111';

const pointOf = ({ nativeEvent }: GestureResponderEvent) =>
  `${nativeEvent.locationX.toFixed(1)} ${nativeEvent.locationY.toFixed(1)}`;

const always = () => true;

export function SignaturePad({ ref }: { ref: Ref<SignaturePadHandle> }) {
  const svg = useRef<Svg>(null);
  const [strokes, setStrokes] = useState('');

  useImperativeHandle(ref, () => ({
    read: () =>
      new Promise((resolve) => {
        if (!strokes || !svg.current) resolve('');
        else svg.current.toDataURL((base64) => resolve(`data:image/png;base64,${base64.replace(/\s/g, '')}`));
      }),
    clear: () => setStrokes(''),
  }));

  const draw = (step: string) => setStrokes((drawn) => drawn + step);

  return (
    <View
      role="img"
      aria-label="签名区"
      onStartShouldSetResponder={always}
      onResponderTerminationRequest={() => false}
      // The short line makes a dot of a touch that does not move.
      onResponderGrant={(event) => draw(`M${pointOf(event)}h0.1`)}
      onResponderMove={(event) => draw(`L${pointOf(event)}`)}
      style={styles.pad}
    >
      <View style={styles.paper}>
        <Svg ref={svg} width="100%" height="100%">
          <Rect width="100%" height="100%" fill={colors.white} />
          {!!strokes && (
            <Path
              d={strokes}
              fill="none"
              stroke={PEN}
              strokeWidth={3}
              strokeLinecap="round"
              strokeLinejoin="round"
            />
          )}
        </Svg>
      </View>
    </View>
  );
}

// In a browser, a finger on the pad must draw and not scroll, and a mouse must not select.
const DRAWS_ONLY = { touchAction: 'none', userSelect: 'none' } as const;

const styles = StyleSheet.create({
  pad: { height: 200, ...DRAWS_ONLY },
  paper: { flex: 1, pointerEvents: 'none' },
});
