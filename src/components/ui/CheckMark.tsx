import { colors } from '@/lib/theme/tokens';

import { Icon } from './Icon';

const GLYPHS = {
  square: { on: 'checkbox', off: 'square-outline' },
  round: { on: 'checkmark-circle', off: 'ellipse-outline' },
} as const;

export interface CheckMarkProps {
  checked: boolean;
  shape?: keyof typeof GLYPHS;
  disabled?: boolean;
  size?: number;
}

/** Only the mark: the role and the state belong to the control around it. */
export function CheckMark({ checked, shape = 'square', disabled, size }: CheckMarkProps) {
  const { on, off } = GLYPHS[shape];
  const ink = checked ? colors.primary : colors.inkTertiary;
  return <Icon name={checked ? on : off} size={size} color={disabled ? colors.inkDisabled : ink} />;
}
