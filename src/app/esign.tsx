/*
 * Shows one electronic contract with a footer for signing it or, once signed, for what follows.
 * The contract's `signed` flag picks the panel, and the route's order id decides where signing
 * leads: to payment when there is an order, otherwise back to the page before. Until a contract is
 * there, a placeholder fed by the same load stands in for the page.
 */
import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { SignedPanel } from '@/components/esign/SignedPanel';
import { SigningPanel } from '@/components/esign/SigningPanel';
import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  BottomBar,
  colors,
  Placeholder,
  radius,
  Screen,
  showAlert,
  spacing,
} from '@/components/ui';
import { HtmlView } from '@/lib/device/HtmlView';
import { findEsign } from '@/lib/esign/api';
import { contractPage, esignPreviewContent } from '@/lib/esign/rules';
import { useLoad } from '@/lib/load/useLoad';
import { goBack } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';

const TITLE = '电子合同';
/**
 * `as const` keeps the icon's literal name as its type, where a plain object would widen it to any
 * string.
 */
const MISSING = { icon: 'document-text-outline', title: '合同不存在或已失效' } as const;

function EsignScreen() {
  const params = useScreenParams();
  const esignId = num(params.esignId);
  const stadiumId = num(params.stadiumId);
  const orderId = num(params.orderId);

  // An id of zero names no contract, so the request is not enabled and the page stays on the
  // placeholder.
  const load = useLoad(() => findEsign(esignId, stadiumId), [esignId, stadiumId], {
    enabled: esignId !== 0,
  });
  const contract = load.data;

  // Replacing the route takes this page out of the history, so going back from payment does not
  // return to the contract.
  const pay = () => router.replace({ pathname: '/payment', params: { orderId: String(orderId) } });

  // Without an order there is nothing to pay, and the way back hangs on the alert's button, so the
  // member sees the confirmation first.
  function onSigned() {
    if (orderId > 0) pay();
    else void showAlert('签署成功', '电子合同已签署。', [{ text: '完成', onPress: goBack }]);
  }

  const header = <AppHeader title={TITLE} back />;
  if (!contract) {
    return (
      <Screen header={header}>
        <Placeholder load={load} empty={MISSING} />
      </Screen>
    );
  }
  // `onPay` is undefined without an order, which tells the signed panel that there is no payment
  // to lead to. The signing panel also gets `reload`, to fetch the contract again.
  return (
    <Screen
      header={header}
      footer={
        <BottomBar>
          {contract.signed ? (
            <SignedPanel contract={contract} stadiumId={stadiumId} onPay={orderId > 0 ? pay : undefined} />
          ) : (
            <SigningPanel
              contract={contract}
              stadiumId={stadiumId}
              onSigned={onSigned}
              reload={load.reload}
            />
          )}
        </BottomBar>
      }
    >
      <View style={styles.paper}>
        <HtmlView label="合同正文" html={contractPage(esignPreviewContent(contract))} />
      </View>
    </Screen>
  );
}

export default withSignIn(TITLE, EsignScreen);

/**
 * The clipping keeps the embedded page within the rounded border, which its square corners would
 * otherwise cover.
 */
const styles = StyleSheet.create({
  paper: {
    flex: 1,
    overflow: 'hidden',
    margin: spacing.lg,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
});
