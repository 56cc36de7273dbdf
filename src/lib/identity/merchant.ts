export interface StoreEntry {
  name: string;
  address: string;
}

export const BLANK_STORE: StoreEntry = { name: '', address: '' };

export const BLANK_MERCHANT = {
  venueName: '',
  sports: '',
  contactName: '',
  phone: '',
  inviteCode: '',
  stores: [BLANK_STORE],
  idName: '',
  idNumber: '',
  agreed: false,
};

export type MerchantDraft = typeof BLANK_MERCHANT;

export const namedStores = ({ stores }: MerchantDraft) => stores.filter(({ name }) => name.trim());

/** The fault that keeps the applicant on a step; steps count from 0. */
export function validateMerchantStep(step: number, draft: MerchantDraft): string | null {
  if (step === 0) {
    const valid = draft.venueName.trim() && draft.contactName.trim() && /^\d{6,}$/.test(draft.phone.trim());
    return valid ? null : '请填写场馆名称、负责人姓名，并填写正确的手机号';
  }
  if (step === 1) return namedStores(draft).length > 0 ? null : '请至少填写一家门店名称';
  return draft.agreed ? null : '请先阅读并勾选同意《商户入驻平台协议》';
}

export const merchantBody = (draft: MerchantDraft) => ({
  venue_name: draft.venueName.trim(),
  main_sports: draft.sports.trim(),
  contact_name: draft.contactName.trim(),
  phone: draft.phone.trim(),
  invite_code: draft.inviteCode.trim(),
  stores: namedStores(draft).map(({ name, address }) => ({ name: name.trim(), address: address.trim() })),
  id_name: draft.idName.trim(),
  id_card_no: draft.idNumber.trim(),
  agreed: draft.agreed,
});
