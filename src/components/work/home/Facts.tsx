import { StyleSheet, Text, View } from 'react-native';

import { textStyles } from '@/components/ui';

/** Small print that wraps between its facts, never within one. */
export function Facts({ facts }: { facts: readonly string[] }) {
  return (
    <View style={styles.facts}>
      {facts.map((fact, index) => (
        <Text key={fact} style={textStyles.microFaint}>
          {index < facts.length - 1 ? `${fact}\u00a0·` : fact}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  facts: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 3 },
});
