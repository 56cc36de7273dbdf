import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';

interface InlineFactsProps {
  facts: readonly string[];
  style?: StyleProp<TextStyle>;
}

/** Small print that wraps between its facts, never within one. */
export function InlineFacts({ facts, style = textStyles.microFaint }: InlineFactsProps) {
  return (
    <View style={styles.facts}>
      {facts.map((fact, index) => (
        <Text key={fact} style={style}>
          {index < facts.length - 1 ? `${fact}\u00a0·` : fact}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 3 },
});
