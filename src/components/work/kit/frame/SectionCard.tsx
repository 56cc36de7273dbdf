import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import { Card } from '@/components/ui';

import { Section } from './Section';
import type { SectionTitleProps } from './SectionTitle';

interface SectionCardProps extends SectionTitleProps {
  children: ReactNode;
  /** Of the card. */
  style?: StyleProp<ViewStyle>;
}

/** A section of one card. */
export function SectionCard({ children, style, ...title }: SectionCardProps) {
  return (
    <Section {...title}>
      <Card padded style={style}>
        {children}
      </Card>
    </Section>
  );
}
