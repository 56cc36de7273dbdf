/*
 * Asks the member whether to switch to the place where they were detected or to stay with the
 * current one. It holds no state: the caller decides when it is visible and acts on the answer.
 * Closing the layer counts as staying, so there is no way out that switches by accident.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, Layer, spacing, textStyles, useRailInsets, withAlpha } from '@/components/ui';

/**
 * Kept on both sides on top of the rail insets. With insets of 0, a 390 wide screen leaves 310 for
 * the card; at 600 there would be 520, and the card stops at its maxWidth of 420.
 */
const SIDE_MARGIN = 40;

interface LocationSwitchPromptProps {
  /**
   * While false nothing is drawn, so the names may be empty then.
   */
  visible: boolean;
  detectedName: string;
  currentName: string;
  onSwitch: () => void;
  /** Also the back key. */
  onContinue: () => void;
}

export function LocationSwitchPrompt(props: LocationSwitchPromptProps) {
  const { visible, detectedName, currentName, onSwitch, onContinue } = props;
  const { left, right } = useRailInsets();
  const title = `定位显示您在${detectedName}`;
  // Not drawn while it fades out, since it has no place to name any more.
  if (!visible) return null;
  return (
    <Layer label={title} onClose={onContinue}>
      <View style={[styles.dimmed, { paddingLeft: SIDE_MARGIN + left, paddingRight: SIDE_MARGIN + right }]}>
        <Card role="alertdialog" aria-label={title} style={styles.card}>
          <Text style={styles.title}>{title}</Text>
          <Button title={`切换到${detectedName}`} onPress={onSwitch} />
          <Button variant="outline" title={`继续浏览${currentName}`} onPress={onContinue} />
        </Card>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  dimmed: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: withAlpha(colors.black, 0.35),
  },
  card: {
    width: '100%',
    maxWidth: 420,
    gap: spacing.md,
    padding: spacing.xxl,
  },
  title: { ...textStyles.heading, marginBottom: spacing.sm, textAlign: 'center' },
});
