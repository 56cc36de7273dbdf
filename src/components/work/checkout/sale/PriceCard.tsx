/*
 * Edits the terms of the chosen card item: its price or custom values, the stores it is valid in
 * and when it opens. The form belongs to the caller, and every edit goes back as a partial update,
 * from which the payable amount in the title is worked out again. Opening fields go through
 * `onOpening` and the rest through `onEdit`. Numbers stay as typed text in the form, and the
 * limits shown here come from the pricing rules.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Block, colors, TextField, textStyles } from '@/components/ui';
import { ChoiceRow, KV, pickedCountText, SwitchRow } from '@/components/work/kit';
import { ITEM_TYPE, OPEN_METHOD } from '@/lib/work/cards/labels';
import type { CardItem } from '@/lib/work/cards/types';
import {
  canReduce,
  CARD_NAME_MAX,
  cardWorthUnit,
  fixedStadiumLimit,
  maxGiveText,
  maxGiveWorth,
  maxReduce,
  minimumPrice,
  OPEN_METHODS,
  sellPayable,
  standardPrice,
  toggleCustomize,
  type CardSellForm,
  type Opening,
} from '@/lib/work/checkout/sale/pricing';
import { formatCents } from '@/lib/work/kit/money';
import { optionName } from '@/lib/work/kit/options';
import { useWorkStore } from '@/lib/workSession/workStore';

import { RechargeDateSheet, RechargeMultiSheet, RechargePickRow } from './pickers';

/**
 * Shared by the card and both sets of fields, so the terms can be spread into either one
 * unchanged.
 */
interface Terms {
  item: CardItem;
  form: CardSellForm;
  onEdit: (fields: Partial<CardSellForm>) => void;
}

export function PriceCard({
  onOpening,
  ...terms
}: Terms & { onOpening: (fields: Partial<Opening>) => void }) {
  const { item, form, onEdit } = terms;
  const stadiums = useWorkStore((s) => s.stadiums);
  // One value for both sheets, so they can't be open together.
  const [sheet, setSheet] = useState<'stores' | 'date' | null>(null);
  const close = () => setSheet(null);

  // A limit set on the item itself overrides the form. If the item is fixed to store 3 and the
  // form has none, the row shows store 3 and is disabled, so the sheet can't be opened from it.
  const fixed = fixedStadiumLimit(item);
  const isFixed = fixed.length > 0;
  const limit = isFixed ? fixed : form.stadiumLimit;

  // Turning customising on or off goes through `toggleCustomize`, which gets the whole form and
  // returns the fields to change, so the switch isn't a plain flag update. A store id without a
  // known name is shown by its number. The date row appears just for delayed opening.
  return (
    <Block
      title={item.name}
      aside={<Text style={styles.payable}>{formatCents(sellPayable(item, form))}</Text>}
    >
      {item.allowCustomize && (
        <SwitchRow
          label="自定义开卡"
          hint="自己定储值量、价格、卡名和有效期"
          value={form.customize}
          onChange={(on) => onEdit(toggleCustomize(item, form, on))}
        />
      )}
      {form.customize ? <CustomFields {...terms} /> : <StandardFields {...terms} />}
      <View>
        <RechargePickRow
          label="门店限定"
          value={limit.map((id) => optionName(stadiums, id) || `门店 #${id}`).join('、')}
          count={pickedCountText(limit.length, '家')}
          placeholder="不选即全部门店可用"
          hint={isFixed ? '卡项已限定可用门店，不能修改' : ''}
          disabled={isFixed}
          onPress={() => setSheet('stores')}
        />
        <View style={styles.opening}>
          <ChoiceRow
            label="开卡方式"
            options={OPEN_METHODS}
            value={form.openMethod}
            onChange={(openMethod) => onOpening({ openMethod })}
          />
        </View>
        {form.openMethod === OPEN_METHOD.later && (
          <RechargePickRow
            label="开卡日期"
            value={form.delayOpenAt}
            placeholder="请选择自动开卡日期"
            onPress={() => setSheet('date')}
          />
        )}
      </View>
      <RechargeMultiSheet
        visible={sheet === 'stores'}
        title="门店限定"
        hint="选了就只能在这些门店用；一个都不选即全部门店可用。"
        options={stadiums}
        value={form.stadiumLimit}
        onConfirm={(stadiumLimit) => onEdit({ stadiumLimit })}
        onClose={close}
      />
      <RechargeDateSheet
        visible={sheet === 'date'}
        title="自动开卡日期"
        value={form.delayOpenAt}
        onPick={(delayOpenAt) => {
          // The date is stored first and the sheet then closed, since picking a day is the whole
          // task here.
          onOpening({ delayOpenAt });
          close();
        }}
        onClose={close}
      />
    </Block>
  );
}

/**
 * Replaces the standard fields when the seller sets the terms by hand. The validity field is left
 * out for cards counted in days, where the stored value is itself a number of days.
 */
function CustomFields({ item, form, onEdit }: Terms) {
  // A minimum of 0 means there is no floor to announce, so the label then leaves it out.
  const minimum = minimumPrice(item);
  return (
    <>
      <TextField
        label={`储值量（${cardWorthUnit(item)}）`}
        placeholder="请输入储值量"
        keyboardType="decimal-pad"
        value={form.customWorth}
        onChangeText={(customWorth) => onEdit({ customWorth })}
      />
      <TextField
        label={minimum > 0 ? `价格（元），最低 ${formatCents(minimum)}` : '价格（元）'}
        placeholder="请输入价格"
        keyboardType="decimal-pad"
        value={form.customPrice}
        onChangeText={(customPrice) => onEdit({ customPrice })}
      />
      <TextField
        label="卡项名称"
        placeholder="请输入卡项名称"
        maxLength={CARD_NAME_MAX}
        value={form.cardName}
        onChangeText={(cardName) => onEdit({ cardName })}
      />
      {item.itemType !== ITEM_TYPE.days && (
        <TextField
          label="有效期（天）"
          placeholder="请输入有效期天数，0 = 不限期"
          keyboardType="number-pad"
          value={form.validDays}
          onChangeText={(validDays) => onEdit({ validDays })}
        />
      )}
    </>
  );
}

/**
 * Keeps the item's own price and offers a reduction or a gift on top, each shown only if the item
 * permits it.
 */
function StandardFields({ item, form, onEdit }: Terms) {
  // The largest reduction in cents. At 0 the field stays visible but can't be edited, and its
  // placeholder says why; an item that can't be reduced at all has no such field.
  const room = maxReduce(item);
  return (
    <>
      <KV k="售价" v={formatCents(standardPrice(item))} />
      {canReduce(item) && (
        <TextField
          label="优惠金额（元）"
          placeholder={room > 0 ? `选填，最多优惠 ${formatCents(room)}` : '售价已是最低价，不能再优惠'}
          keyboardType="decimal-pad"
          editable={room > 0}
          value={form.reduce}
          onChangeText={(reduce) => onEdit({ reduce })}
        />
      )}
      {maxGiveWorth(item) > 0 && (
        <TextField
          label={`赠送（${cardWorthUnit(item)}）`}
          placeholder={`选填，${maxGiveText(item)}`}
          keyboardType="decimal-pad"
          value={form.giveWorth}
          onChangeText={(giveWorth) => onEdit({ giveWorth })}
        />
      )}
    </>
  );
}

/**
 * The padding separates the opening choice from the store row above it.
 */
const styles = StyleSheet.create({
  payable: { ...textStyles.figure, color: colors.accent },
  opening: { paddingTop: 6 },
});
