/*
 * Shows the wallet's balance, withdrawal card and balance log, wrapped by `withSignIn`. One
 * `useWallet` result serves the whole screen: its `load` drives both pull-to-refresh and
 * `LoadFace`, which passes the loaded data down, while binding and withdrawal use the same object.
 */
import { withSignIn } from '@/components/session/withSignIn';
import { AppHeader, LoadFace, Screen } from '@/components/ui';
import { BalanceCard } from '@/components/wallet/BalanceCard';
import { BalanceLogs } from '@/components/wallet/BalanceLogs';
import { BindBanner } from '@/components/wallet/BindBanner';
import { WithdrawCard } from '@/components/wallet/WithdrawCard';
import { useWallet } from '@/lib/wallet/useWallet';

const TITLE = '我的钱包';

function WalletScreen() {
  const wallet = useWallet();
  const { load } = wallet;

  return (
    <Screen
      scroll
      header={<AppHeader back title={TITLE} />}
      refreshing={load.refreshing}
      onRefresh={load.refresh}
    >
      <LoadFace load={load}>
        {({ balance, logs }) => (
          <>
            <BalanceCard balance={balance} />
            {!balance.wechatBound && <BindBanner busy={wallet.binding} onPress={wallet.bind} />}
            <WithdrawCard wallet={wallet} />
            <BalanceLogs logs={logs} />
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * The title is passed here as well as to the header, so both places show the same text.
 */
export default withSignIn(TITLE, WalletScreen);
