import type { ReactNode } from 'react';
import { View } from 'react-native';

import { HrHeading } from './HrHeading';
import { hrStyles } from './hrStyles';

interface HrPanelProps {
  title?: string;
  subtitle?: string;
  action?: ReactNode;
  children?: ReactNode;
}

export function HrPanel({ title, subtitle, action, children }: HrPanelProps) {
  return (
    <View style={hrStyles.card}>
      {!!(title || action) && (
        <View style={hrStyles.row}>
          <HrHeading title={title} subtitle={subtitle} />
          {!!action && <View>{action}</View>}
        </View>
      )}
      {children}
    </View>
  );
}
