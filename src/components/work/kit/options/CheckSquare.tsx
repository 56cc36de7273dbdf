import { colors, Icon } from '@/components/ui';

interface CheckSquareProps {
  checked: boolean;
  disabled?: boolean;
  size?: number;
}

export function CheckSquare({ checked, disabled, size = 20 }: CheckSquareProps) {
  const ink = checked ? colors.primary : colors.inkTertiary;
  return (
    <Icon
      name={checked ? 'checkbox' : 'square-outline'}
      size={size}
      color={disabled ? colors.inkDisabled : ink}
    />
  );
}
