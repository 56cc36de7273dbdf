/*
 * Adds a delivery address or edits an existing one; a route id above 0 means editing. An edited
 * address starts from the copy handed over by the previous screen or from the loaded one, and the
 * user's changes are kept apart as edits. Saving checks the merged draft, then either sends it
 * whole as a new address or lays the edits on a freshly read one.
 */
import { StyleSheet } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  LoadFace,
  PhoneField,
  Screen,
  SettingGroup,
  SettingRow,
  showAlert,
  spacing,
  TextField,
  Toggle,
} from '@/components/ui';
import { forThisMember } from '@/lib/http/sender';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import { useLoad } from '@/lib/load/useLoad';
import { addAddress, listAddresses, updateAddress } from '@/lib/mall/api';
import { validateAddress } from '@/lib/mall/rules';
import type { AddressDraft } from '@/lib/mall/types';
import { goBack } from '@/lib/navigation/goBack';
import { takeHandoff } from '@/lib/navigation/handoff';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';

const BLANK: AddressDraft = { name: '', phone: '', address: '', isDefault: false };

/**
 * Finds the address by reading the stadium's whole list. A missing id throws, which gives the
 * screen an error to show and, during a save, stops before the update is sent.
 */
async function loadAddress(stadiumId: number, id: number): Promise<AddressDraft> {
  const found = (await listAddresses(stadiumId)).find(({ addressId }) => addressId === id);
  if (!found) throw new Error('未能读取该地址');
  return found;
}

function AddressEditScreen() {
  const params = useScreenParams();
  const stadiumId = num(params.sid);
  const id = num(params.id);
  const editing = id > 0;

  const saved = useLoad(() => loadAddress(stadiumId, id), [stadiumId, id], {
    enabled: editing,
    // The key has to match the one used when handing over: id 7 looks for address:7.
    initial: () => takeHandoff<AddressDraft>(`address:${id}`),
  });
  // BLANK comes first, so the fields have values while nothing is loaded; spreading undefined adds
  // nothing.
  const [draft, change, edits] = useEdits<AddressDraft>({ ...BLANK, ...saved.data });

  const { busy, run } = useAction();
  function save() {
    const fault = validateAddress(draft);
    if (fault) return void showAlert(fault);
    void run({
      async request() {
        if (!editing) return addAddress(stadiumId, draft);
        // Read again right before writing. If the phone was changed elsewhere and only the name
        // was edited here, the update carries the new phone and the new name; sending the draft
        // would bring back the old phone.
        const now = await forThisMember(loadAddress(stadiumId, id));
        return updateAddress(stadiumId, id, { ...now, ...edits });
      },
      onDone: goBack,
      onError: '保存失败',
    });
  }

  const form = <AddressForm draft={draft} onChange={change} />;
  // When editing, the save button waits for the address, so blank fields can't be saved over it.
  const bar = (!editing || saved.data) && (
    <BottomBar>
      <Button title={busy ? '保存中…' : '保存'} disabled={busy} onPress={save} />
    </BottomBar>
  );

  return (
    <Screen scroll header={<AppHeader back title={editing ? '编辑地址' : '新增地址'} />} footer={bar}>
      {editing ? <LoadFace load={saved}>{() => form}</LoadFace> : form}
    </Screen>
  );
}

export default withSignIn('收货地址', AddressEditScreen);

function AddressForm({
  draft,
  onChange,
}: {
  draft: AddressDraft;
  /**
   * Gets just the field that changed, such as name alone, and leaves the merging to the caller.
   */
  onChange: (fields: Partial<AddressDraft>) => void;
}) {
  return (
    <>
      <Card padded style={styles.fields}>
        <TextField
          label="收货人"
          placeholder="姓名"
          maxLength={20}
          value={draft.name}
          onChangeText={(name) => onChange({ name })}
        />
        <PhoneField
          label="手机号"
          placeholder="11 位手机号"
          value={draft.phone}
          onChangeText={(phone) => onChange({ phone })}
        />
        <TextField
          multiline
          label="收货地址"
          placeholder="省市区 + 详细地址"
          value={draft.address}
          onChangeText={(address) => onChange({ address })}
        />
      </Card>
      <SettingGroup>
        <SettingRow
          label="设为默认地址"
          right={
            <Toggle
              label="设为默认地址"
              value={draft.isDefault}
              onChange={(isDefault) => onChange({ isDefault })}
            />
          }
        />
      </SettingGroup>
    </>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.lg },
});
