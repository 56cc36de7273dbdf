/*
 * Works in two steps within one sheet: first a form with an optional payment category and an
 * optional advisor, then the generated code with its link. Whether code is set decides the title,
 * the body and the footer. Generating sends the choices to the server, and the reply is stored
 * with a text describing what was chosen. Closing drops the code, so the next opening begins at
 * the form again.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, showAlert, spacing, textStyles } from '@/components/ui';
import { QrPicture } from '@/components/work/checkout/QrPicture';
import { Divider, optionLabel, OptionPickRow, PickRow, useStadiumNames } from '@/components/work/kit';
import { copyText } from '@/lib/device/clipboard';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { advisorOptions } from '@/lib/work/finance/general/rules';
import type { FixedCollectionCode, GeneralType } from '@/lib/work/finance/general/types';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * Stands for no restriction in both pickers. Because 0 is falsy, the request turns it into
 * undefined, so real categories and advisors must have ids other than 0.
 */
const ANY = 0;

interface FinanceFixedQrSheetProps {
  visible: boolean;
  onClose: () => void;
  types: readonly GeneralType[];
  advisors: readonly { id: number; name: string }[];
  stadiumId?: number;
}

/**
 * If copying does not succeed, the link itself becomes the alert's text so that it can be copied
 * by hand. The alerts are not awaited, so the function ends without waiting for their dismissal.
 */
async function copyLink(link: string) {
  if (await copyText(link)) void showAlert('已复制', '收款链接已复制，可以发给客户打开付款');
  else void showAlert('请手动复制链接', link);
}

/** Makes a standing code with which customers pay an amount of their own. */
export function FinanceFixedQrSheet({
  visible,
  onClose,
  types,
  advisors,
  stadiumId,
}: FinanceFixedQrSheetProps) {
  // Both choices outlive closing, as long as the component stays mounted; close resets only the
  // code.
  const [typeId, setTypeId] = useState(ANY);
  const [advisorId, setAdvisorId] = useState(ANY);
  // The reply and its scope text are kept as one value, so a code is never shown with the
  // description of another.
  const [code, setCode] = useState<(FixedCollectionCode & { scope: string }) | null>(null);
  const error = useReport([visible, typeId, advisorId]);
  const { busy, run } = useAction();
  // The store to name in the form: the prop if given, else the session's store in the store
  // portal, else none. It serves the display, while the request carries the prop.
  const storeId = useWorkStore((s) => stadiumId ?? (s.portal === 'store' ? s.stadiumId : null));
  // A missing store looks up 0. When no name is found, the store row is left out of the form.
  const storeName = useStadiumNames().get(storeId ?? 0);

  const typeChoices = [
    { value: ANY, label: '不限收款类别' },
    ...types.map(({ id, name }) => ({ value: id, label: name })),
  ];
  // The choice for no advisor is added where the picker is drawn and not here, because generate
  // uses this list to name the chosen advisor.
  const named = advisorOptions(advisors);

  function generate() {
    // Taken before the request starts, so the text describes the choices that were sent, even if a
    // picker changes before the reply arrives.
    const scope = joined([storeName, optionLabel(typeChoices, typeId), optionLabel(named, advisorId)]);
    error.say('');
    return run({
      // With category 3 and no advisor chosen, the request carries generalTypeId 3 and advisorId
      // undefined.
      request: () =>
        financeReportsApi.generalFixedQr({
          generalTypeId: typeId || undefined,
          advisorId: advisorId || undefined,
          stadiumId,
        }),
      onDone: (reply) => setCode({ ...reply, scope }),
      onError: (failure) => error.fail(failure, '生成失败，请稍后重试'),
    });
  }

  // Used by the sheet's own closing and by the confirm button alike, so neither way leaves an old
  // code behind for the next opening.
  function close() {
    setCode(null);
    onClose();
  }

  // A reply without dataUri still counts as a result: a note takes the place of the picture, and
  // the link can be copied as usual.
  return (
    <Sheet
      visible={visible}
      placement="center"
      title={code ? '固定收款码' : '生成固定二维码'}
      maxHeightRatio={0.9}
      sending={busy}
      onClose={close}
      footer={
        code ? (
          <View style={styles.buttons}>
            <Button
              title="复制收款链接"
              variant="outline"
              style={styles.half}
              onPress={() => copyLink(code.paymentUrl)}
            />
            <Button title="确定" style={styles.half} onPress={close} />
          </View>
        ) : (
          <Button title="生成二维码" fullWidth loading={busy} onPress={generate} />
        )
      }
    >
      {code ? (
        <View style={styles.code}>
          {code.dataUri ? (
            <QrPicture dataUri={code.dataUri} label="固定收款二维码" size={240} />
          ) : (
            <Text style={styles.note}>当前后台版本还不能出二维码图片，可以先复制下面的链接发给客户。</Text>
          )}
          <Text style={styles.scope}>{code.scope}</Text>
          <Text style={styles.note}>客户扫码后自己填金额付款，可截图保存或打印张贴。</Text>
          <Text selectable numberOfLines={3} style={styles.link}>
            {code.paymentUrl}
          </Text>
        </View>
      ) : (
        <>
          {!!storeName && (
            <>
              <PickRow label="销售门店" value={storeName} />
              <Divider />
            </>
          )}
          <OptionPickRow
            label="收款类别（可不选）"
            options={typeChoices}
            value={typeId}
            onChange={setTypeId}
          />
          <Divider />
          <OptionPickRow
            label="销售顾问（可不选）"
            options={[{ value: ANY, label: '不指定销售' }, ...named]}
            value={advisorId}
            onChange={setAdvisorId}
          />
          <ErrorLine text={error.text} />
        </>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  code: { gap: spacing.sm },
  scope: { ...textStyles.title, textAlign: 'center' },
  note: { ...textStyles.detailMuted, textAlign: 'center' },
  link: { ...textStyles.microFaint, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  half: { flex: 1 },
});
