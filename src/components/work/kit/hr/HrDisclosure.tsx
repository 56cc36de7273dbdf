import { createContext, use, useState, type ReactNode } from 'react';
import { Pressable, View } from 'react-native';

import { colors, Icon } from '@/components/ui';

import { HrHeading } from './HrHeading';
import { blockStyles } from './blockStyles';

interface HrDisclosureProps {
  title: string;
  subtitle?: string;
  initialOpen?: boolean;
  children: ReactNode;
}

/** Whether the content is inside a card already, where another card would cast a shadow. */
export const InCard = createContext(false);

export function HrDisclosure({ title, subtitle, initialOpen = false, children }: HrDisclosureProps) {
  const [open, setOpen] = useState(initialOpen);
  return (
    <View style={use(InCard) ? blockStyles.inset : blockStyles.card}>
      <Pressable role="button" aria-expanded={open} onPress={() => setOpen(!open)} style={blockStyles.row}>
        <HrHeading title={title} subtitle={subtitle} />
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={18} color={colors.inkTertiary} />
      </Pressable>
      {open && children}
    </View>
  );
}
