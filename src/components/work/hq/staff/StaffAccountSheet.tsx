/*
 * Edits a staff account, or creates one when staff is null. All fields write to one draft, and its
 * role and stores feed a preview of store gaps that can block saving or only add a warning. Saving
 * validates the draft and turns it into a request body. A new account sends that body whole; an
 * existing one is read again first, and only the fields changed here are laid over the fresh copy.
 */
import { Chip, PasswordField, PasswordRuleHint, showAlert, TextField } from '@/components/ui';
import { ChipOptionGroup, FieldLabel, FilterRow, Hint, toggleOption } from '@/components/work/kit';
import { forThisPlace } from '@/lib/http/workSender';
import { useChangedFields } from '@/lib/load/useChangedFields';
import { useEdits } from '@/lib/load/useEdits';
import { PASSWORD_RULE_TEXT, passwordRuleError } from '@/lib/session/passwordRules';
import * as storeApi from '@/lib/work/facades/storeApi';
import {
  accountBody,
  accountDraft,
  blocksSaving,
  noStoreMeansAll,
  phoneChangeQuestion,
  roleChoices,
  standingGapLabels,
  validateAccount,
  type AccountDraft,
} from '@/lib/work/hq/staff/account';
import { PASSWORD_RESET_SCOPE_HINT, phoneChangeLoginHint } from '@/lib/work/hq/staff/texts';
import type { StaffAccountBody, StaffDirectoryEntry } from '@/lib/work/hq/staff/types';
import { useStaffSave } from '@/lib/work/hq/staff/useStaffSave';
import { useStoreGapPreview } from '@/lib/work/hq/staff/useStoreGapPreview';
import { hrApi } from '@/lib/work/hr/hrApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { roleLabel } from '@/lib/workSession/workspaces';

import { StaffSheet } from './StaffSheet';

interface StaffAccountSheetProps {
  /** Null for a new account. */
  staff: StaffDirectoryEntry | null;
  /**
   * The role of the person using the sheet, not of the account being edited. It decides which
   * roles are offered and which approval hint is shown.
   */
  actorRole: string;
  onClose: () => void;
  onDone: () => void;
}

export function StaffAccountSheet({ staff, actorRole, onClose, onDone }: StaffAccountSheetProps) {
  // Saving stays disabled while this list loads or after it fails, so an account is not saved
  // without its store choices on screen.
  const stores = useWorkQuery(storeApi.staffStadiumOptions, [], { cached: true });
  const [draft, edit] = useEdits(accountDraft(staff));
  const { role, stadiumScope } = draft;
  // Takes role and stores from the draft rather than from staff, so it follows the choices before
  // they are saved.
  const preview = useStoreGapPreview(staff, role, stadiumScope);
  const gapLabels = standingGapLabels(staff, preview);
  const { saving, save } = useStaffSave(onDone);
  // Role and stores are grouped because the meaning of a store choice depends on the role: for a
  // role where noStoreMeansAll holds, an empty choice covers all stores, for the others a store is
  // required.
  const changedIn = useChangedFields<StaffAccountBody>([['role', 'stadiumScope']]);

  function submit() {
    // A fault ends the submit with an alert, before any request is built or sent.
    const fault = validateAccount(staff, draft, preview);
    if (fault) return void showAlert(fault.title, fault.message);
    const body = accountBody(staff, draft);
    // There is no stored account to compare or merge with, so the full body goes out with a null
    // id.
    if (!staff) return save(() => storeApi.configureStaff(null, body));
    // The baseline passes through the same accountDraft and accountBody as the edited values, so a
    // difference comes from an edit and not from the way the two steps shape a field.
    const changes = changedIn(body, accountBody(staff, accountDraft(staff)));
    save(
      async () => {
        // Read at save time because the entry in staff may be stale by now. If only the name was
        // edited here and the phone was changed elsewhere meanwhile, held brings the new phone and
        // changes brings the name, so neither is lost.
        const { list } = await forThisPlace(hrApi.staffDirectory());
        // Falls back to the entry the sheet was opened with when the id is not in the fresh list.
        const now = list.find(({ id }) => id === staff.id) ?? staff;
        const held = accountBody(now, accountDraft(now));
        // The order of the spreads matters: changes come last, so a field edited here wins over
        // the value just read.
        const result = await storeApi.configureStaff(staff.id, { ...held, ...changes });
        // Marks the result only when a password was typed; an empty password field means the
        // password is left as it is.
        return body.password ? { ...result, passwordReset: true } : result;
      },
      phoneChangeQuestion(staff, body),
    );
  }

  return (
    <StaffSheet
      title={staff ? '配置员工账号' : '新增员工账号'}
      saving={saving}
      disabled={stores.loading || !!stores.error || blocksSaving(preview)}
      onSave={submit}
      onClose={onClose}
    >
      <Hint lines={0}>
        {actorRole === 'owner'
          ? '以超级管理员身份确认后生效。'
          : '普通岗位直接生效；店长等重要角色需超管审批，审批前保持原配置。'}
      </Hint>
      <TextField label="姓名" value={draft.name} onChangeText={(name) => edit({ name })} />
      <SignInFields staff={staff} phone={draft.phone} password={draft.password} onChange={edit} />
      <FieldLabel text="岗位" />
      <FilterRow>
        {roleChoices(actorRole, staff).map((key) => (
          <Chip
            key={key}
            size="sm"
            label={roleLabel(key)}
            selected={key === role}
            onPress={() => staff?.role !== 'owner' && edit({ role: key })}
          />
        ))}
      </FilterRow>
      {role !== 'owner' && (
        <>
          <FieldLabel text={`负责门店${noStoreMeansAll(role) ? '（不选代表全部）' : '（必选）'}`} />
          {!!stores.error && <Hint tone="warn">{stores.error}</Hint>}
          <ChipOptionGroup
            multiple
            kind="stadium"
            unit="家"
            searchPlaceholder="输入门店名称搜索"
            emptyText={stores.loading ? '门店加载中…' : '暂无可选门店'}
            options={stores.data ?? []}
            selected={stadiumScope}
            onPress={(id) => edit({ stadiumScope: toggleOption(stadiumScope, id) })}
          />
        </>
      )}
      {blocksSaving(preview) && (
        <Hint tone="warn" lines={0}>
          {preview?.message}
        </Hint>
      )}
      {gapLabels.length > 0 && (
        <Hint tone="warn" lines={0}>
          {`${gapLabels.join('、')}：已有配置，只改其他资料可以直接保存；补门店请在电脑端「员工管理 → 工作端」里给对应工作台勾选门店`}
        </Hint>
      )}
    </StaffSheet>
  );
}

interface SignInFieldsProps extends Pick<AccountDraft, 'phone' | 'password'> {
  staff: StaffDirectoryEntry | null;
  onChange: (changes: Partial<AccountDraft>) => void;
}

/**
 * The phone is trimmed before the comparison, so added spaces alone do not bring up the hint about
 * a changed number. The rule text gives way to a check of the typed password as soon as there is
 * one, and the hint on what a reset covers is limited to existing accounts whose password has no
 * rule error.
 */
function SignInFields({ staff, phone, password, onChange }: SignInFieldsProps) {
  return (
    <>
      <TextField
        phone
        label="登录手机号"
        value={phone}
        onChangeText={(typed) => onChange({ phone: typed })}
      />
      {staff && phone.trim() !== staff.phone && (
        <Hint lines={0}>
          {`原手机号 ${staff.phone}。${phoneChangeLoginHint(!!password)}店长等重要岗位改号需超管审批。`}
        </Hint>
      )}
      <PasswordField
        isNew
        label={staff ? '重置密码（留空不修改）' : '初始密码'}
        value={password}
        onChangeText={(typed) => onChange({ password: typed })}
      />
      {password ? <PasswordRuleHint password={password} /> : <Hint lines={0}>{PASSWORD_RULE_TEXT}</Hint>}
      {!staff && <Hint lines={0}>用于电脑端后台；App 首次请用短信验证码登录</Hint>}
      {staff && !passwordRuleError(password) && <Hint lines={0}>{PASSWORD_RESET_SCOPE_HINT}</Hint>}
    </>
  );
}
