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

const always = () => true;

export function SignaturePad({ ref, height = 200 }: { ref: Ref<SignaturePadHandle>; height?: number }) {
  const svg = useRef<Svg>(null);
  const [strokes, setStrokes] = useState('');
  const corner = useRef({ x: 0, y: 0 });

  useImperativeHandle(ref, () => ({
    read: () =>
      new Promise((resolve) => {
        if (!strokes || !svg.current) resolve('');
        else svg.current.toDataURL((base64) => resolve(`data:image/png;base64,${base64.replace(/\s/g, '')}`));
      }),
    clear: () => setStrokes(''),
  }));

  const draw = (step: string) => setStrokes((drawn) => drawn + step);

  // Android gives a moving finger's location within whatever view it is over, so a stroke that runs off the
  // pad would jump back across it. Only the first touch is sure to be on the pad.
  const pointOf = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) =>
    `${(pageX - corner.current.x).toFixed(1)} ${(pageY - corner.current.y).toFixed(1)}`;

  function beginStroke(event: GestureResponderEvent) {
    const { pageX, pageY, locationX, locationY } = event.nativeEvent;
    corner.current = { x: pageX - locationX, y: pageY - locationY };
    // The short line makes a dot of a touch that does not move.
    draw(`M${pointOf(event)}h0.1`);
  }

  return (
    <View
      role="img"
      aria-label="签名区"
      onStartShouldSetResponder={always}
      onResponderTerminationRequest={() => false}
      onResponderGrant={beginStroke}
      onResponderMove={(event) => draw(`L${pointOf(event)}`)}
      style={[styles.pad, { height }]}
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
  pad: DRAWS_ONLY,
  paper: { flex: 1, pointerEvents: 'none' },
});
