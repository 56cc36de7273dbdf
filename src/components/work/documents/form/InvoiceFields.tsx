/*
 * Draws the main fields of an invoice request: a store picker and four texts, all tied to the form
 * part of the draft. The texts take their reading, writing and limits from MAIN_TEXTS, which the
 * details form uses as well, so a limit changed there applies to both.
 */
import { OptionPickRow } from '@/components/work/kit';
import { idOptions } from '@/lib/work/kit/options';

import { MAIN_TEXTS } from './bindings';
import { DraftText } from './DraftText';
import { useDraft, useDraftStore } from './useDraft';

export function InvoiceFields() {
  const { editForm } = useDraftStore();
  const stadiumId = useDraft(({ form }) => form.stadiumId);
  const stadiums = useDraft(({ options }) => options?.stadiums ?? []);
  return (
    <>
      <OptionPickRow
        label="门店"
        required
        kind="stadium"
        options={idOptions(stadiums)}
        value={stadiumId}
        onChange={(picked) => editForm({ stadiumId: picked })}
      />
      <DraftText label="申请标题 *" {...MAIN_TEXTS.title} />
      <DraftText label="开票对象 *" {...MAIN_TEXTS.payee} />
      <DraftText label="金额（元）*" {...MAIN_TEXTS.amount} />
      <DraftText label="申请事由 *" {...MAIN_TEXTS.content} />
    </>
  );
}
