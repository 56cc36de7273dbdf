/*
 * A row of filter chips for choosing several channels, where the selection is owned by the parent.
 */
import { Chip, ChipRow } from '@/components/ui';
import { toggleOption, type NamedOption } from '@/components/work/kit';

interface ChannelStripProps {
  channels?: readonly NamedOption[];
  /** None means all. */
  value: number[];
  onChange: (ids: number[]) => void;
}

/**
 * The first chip reports an empty list and is selected whenever the list is empty, so unticking
 * the last channel lights it again. Until channels arrive, it is the only chip.
 */
export function ChannelStrip({ channels = [], value, onChange }: ChannelStripProps) {
  return (
    <ChipRow>
      <Chip size="sm" label="全部渠道" selected={value.length === 0} onPress={() => onChange([])} />
      {channels.map(({ id, name }) => (
        <Chip
          key={id}
          checkbox
          size="sm"
          label={name}
          selected={value.includes(id)}
          onPress={() => onChange(toggleOption(value, id))}
        />
      ))}
    </ChipRow>
  );
}
