import { use } from 'react';
import { Platform, Switch } from 'react-native';

import { colors } from '@/lib/theme/tokens';

import { TooNewContext } from './PressShield';

interface ToggleProps {
  /** What a screen reader says. */
  label: string;
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
}

// In a browser the thumb turns teal when on, unless a property that only the web knows says otherwise.
const THUMB = { thumbColor: colors.white, activeThumbColor: colors.white };
// In a browser it would be only 20 points high.
const SIZE = Platform.OS === 'web' && ({ height: 28 } as const);
const TRACK = { false: colors.borderStrong, true: colors.primary };

export function Toggle({ label, value, onChange, disabled }: ToggleProps) {
  const isTooNew = use(TooNewContext);
  return (
    <Switch
      aria-label={label}
      value={value}
      disabled={disabled}
      onValueChange={(next) => {
        if (!isTooNew) onChange(next);
      }}
      trackColor={TRACK}
      style={SIZE}
      {...THUMB}
    />
  );
}
