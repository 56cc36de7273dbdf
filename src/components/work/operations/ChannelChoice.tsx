/*
 * Offers channels as single-choice chips with a text input for the account below them, and reports
 * each edit as a partial change for the parent to merge.
 */
import { Chip, TextField } from '@/components/ui';
import { ChipsField, type NamedOption } from '@/components/work/kit';

/**
 * The channel is held as text while the options carry their own ids, so ids are turned into text
 * both for comparing and for reporting: tapping the option with id 12 reports "12". Changing the
 * channel leaves the account as it was.
 */
interface Account {
  channelId: string;
  account: string;
}

interface ChannelChoiceProps {
  channels: readonly NamedOption[];
  value: Account;
  disabled: boolean;
  onChange: (changes: Partial<Account>) => void;
}

/** A channel, and the account on it that a record is about. */
export function ChannelChoice({ channels, value, disabled, onChange }: ChannelChoiceProps) {
  return (
    <>
      <ChipsField label="渠道">
        {channels.map(({ id, name }) => (
          <Chip
            key={id}
            size="sm"
            label={name}
            selected={String(id) === value.channelId}
            disabled={disabled}
            onPress={() => onChange({ channelId: String(id) })}
          />
        ))}
      </ChipsField>
      <TextField
        label="平台账号／汇总名称"
        maxLength={100}
        editable={!disabled}
        value={value.account}
        onChangeText={(account) => onChange({ account })}
      />
    </>
  );
}
