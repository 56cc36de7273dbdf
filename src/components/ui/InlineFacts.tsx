import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';

interface InlineFactsProps {
  facts: readonly string[];
  style?: StyleProp<TextStyle>;
}

/** Small texts that wrap between the facts, never within one. */
export function InlineFacts({ facts, style = textStyles.microFaint }: InlineFactsProps) {
  return (
    <View style={styles.window}>
      <View style={styles.facts}>
        {facts.map((fact) => (
          <View key={fact} style={styles.fact}>
            <Text aria-hidden style={[style, styles.dot]}>
              ·
            </Text>
            <Text style={[style, styles.words]}>{fact}</Text>
          </View>
        ))}
      </View>
    </View>
  );
}

const DOT_WIDTH = 10;

const styles = StyleSheet.create({
  // There is a dot before each fact. The dot of a line's first fact is cut off at the edge.
  window: { overflow: 'hidden' },
  facts: { flexDirection: 'row', flexWrap: 'wrap', marginLeft: -DOT_WIDTH },
  fact: { maxWidth: '100%', flexDirection: 'row', alignItems: 'baseline' },
  dot: { width: DOT_WIDTH, textAlign: 'center' },
  words: { flexShrink: 1 },
});
