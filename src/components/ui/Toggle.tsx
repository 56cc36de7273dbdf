import { Switch } from 'react-native';

import { colors } from '@/lib/theme/tokens';

interface ToggleProps {
  /** What a screen reader says. */
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
}

// In a browser the thumb turns teal when on, unless a property that only the web knows says otherwise.
const THUMB = { thumbColor: colors.white, activeThumbColor: colors.white };
const TRACK = { false: colors.borderStrong, true: colors.primary };

export function Toggle({ label, value, onChange, disabled }: ToggleProps) {
  return (
    <Switch
      aria-label={label}
      value={value}
      disabled={disabled}
      onValueChange={onChange}
      trackColor={TRACK}
      {...THUMB}
    />
  );
}
