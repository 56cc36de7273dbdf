import type { ReactNode } from 'react';
import { View } from 'react-native';

import { HrHeading } from './HrHeading';
import { blockStyles } from './blockStyles';
import { InCard } from './HrDisclosure';

interface HrPanelProps {
  title?: string;
  subtitle?: string;
  action?: ReactNode;
  children?: ReactNode;
}

export function HrPanel({ title, subtitle, action, children }: HrPanelProps) {
  return (
    <InCard value>
      <View style={blockStyles.card}>
        {!!(title || action) && (
          <View style={blockStyles.row}>
            <HrHeading title={title} subtitle={subtitle} />
            {!!action && <View>{action}</View>}
          </View>
        )}
        {children}
      </View>
    </InCard>
  );
}
