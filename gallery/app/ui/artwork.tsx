import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';

import { radius, spacing } from '@/components/ui';
import { aiIcons, entryIcons } from '@/lib/home/artwork';
import { cameraArtByShot, cameraIcons } from '@/lib/motion/cameraArt';
import { tabIcons } from '@/lib/navigation/tabIcons';

import { Section, Specimen } from '../../Section';

export default function Artwork() {
  const tables = [
    ['aiIcons', Object.values(aiIcons), styles.icon],
    ['entryIcons', Object.values(entryIcons), styles.icon],
    ['tabIcons', Object.values(tabIcons).flatMap(({ active, inactive }) => [active, inactive]), styles.icon],
    ['cameraIcons', Object.values(cameraIcons), styles.guide],
    ['cameraArtByShot', [...new Set(Object.values(cameraArtByShot))], styles.guide],
  ] as const;

  return (
    <Section title="图标与插图">
      {tables.map(([name, pictures, style]) => (
        <Specimen key={name} name={name} onCard>
          <View style={styles.row}>
            {pictures.map((picture, index) => (
              <Image key={index} source={picture} style={style} />
            ))}
          </View>
        </Specimen>
      ))}
    </Section>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.md },
  icon: { width: 44, height: 44 },
  guide: { width: 318, height: 212, borderRadius: radius.md },
});
