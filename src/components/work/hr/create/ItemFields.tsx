/*
 * Lays out the inputs for registering a stock item, all bound to the shared creation draft.
 */
import { Text } from 'react-native';

import { blockStyles, hrOptions } from '@/components/work/kit';
import { ITEM_CATEGORIES } from '@/lib/work/hr/labels';

import { DraftField, DraftPick, type SectionFieldsProps } from './draftFields';

/**
 * Held in the draft as the text 'true' or 'false'.
 */
const RETURNABLE = hrOptions({ true: '需要归还', false: '消耗品' });

/**
 * For the 'seal' category a notice replaces the returnable choice. Hiding the picker does not
 * alter the draft, so an earlier answer stays there.
 */
export function ItemFields({ form, scope }: SectionFieldsProps) {
  return (
    <>
      <DraftPick form={form} name="category" label="类别" options={hrOptions(ITEM_CATEGORIES)} />
      <DraftField form={form} name="name" label="物品名称" />
      <DraftField form={form} name="specification" label="尺码 / 规格" />
      <DraftField form={form} name="unit" label="单位" />
      <DraftField form={form} name="minimum" label="库存预警数量" keyboardType="number-pad" />
      {scope.category === 'seal' ? (
        <Text style={blockStyles.muted}>印章领用后必须归还</Text>
      ) : (
        <DraftPick form={form} name="returnable" label="是否需要归还" options={RETURNABLE} />
      )}
    </>
  );
}
