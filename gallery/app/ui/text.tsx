import { Text } from 'react-native';

import { AppHeader, Card, spacing, textStyles } from '@/components/ui';

import { Section } from '../../Section';

export default function TextStyles() {
  return (
    <Section header={<AppHeader back title="文字" subtitle="textStyles" />}>
      <Card padded style={{ gap: spacing.md }}>
        {Object.entries(textStyles).map(([name, style]) => (
          <Text key={name} style={style}>{`${name} 室内网球场 ¥128`}</Text>
        ))}
      </Card>
    </Section>
  );
}
