/*
 * Shows the preset receivers of a copy in a fixed row and lets the user add others from the
 * approvers. Preset ids are kept out of both the choices and the shown values, and a confirmed
 * pick replaces ccIds in the draft.
 */
import { View } from 'react-native';

import { HrBadge, PickRow, type NamedOption } from '@/components/work/kit';
import { labeled } from '@/lib/work/kit/options';

import { MultiPickRow } from './MultiPickRow';
import { useDraft, useDraftStore } from './useDraft';

interface FinanceCcFieldProps {
  approvers: readonly NamedOption[];
  /** The people who get a copy by the configured flow, and cannot be removed. */
  presetCc?: readonly NamedOption[];
}

export function FinanceCcField({ approvers, presetCc = [] }: FinanceCcFieldProps) {
  const { editDetails } = useDraftStore();
  const ccIds = useDraft(({ details }) => details.ccIds);
  // With 3 preset and ccIds holding 3 and 7, the picker is given 7 alone. As 3 is not among its
  // options either, the next confirmed pick leaves it out of the draft.
  const isAdded = (id: number) => !presetCc.some((preset) => preset.id === id);
  const hasPreset = presetCc.length > 0;
  return (
    <View>
      {hasPreset && (
        <PickRow
          label="抄送人"
          value={presetCc.map(({ name }) => name).join('、')}
          right={<HrBadge tone="blue">已预设</HrBadge>}
        />
      )}
      <MultiPickRow
        label={hasPreset ? '再加抄送人' : '抄送人'}
        kind="staff"
        unit="人"
        placeholder="选填"
        options={labeled(approvers.filter(({ id }) => isAdded(id)))}
        values={ccIds.filter(isAdded)}
        onChange={(picked) => editDetails({ ccIds: picked })}
      />
    </View>
  );
}
