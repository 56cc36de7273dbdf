import { withSignIn } from '@/components/session/withSignIn';
import { AppHeader, Loading, Screen } from '@/components/ui';
import { BalanceCard } from '@/components/wallet/BalanceCard';
import { BalanceLogs } from '@/components/wallet/BalanceLogs';
import { BindBanner } from '@/components/wallet/BindBanner';
import { WithdrawCard } from '@/components/wallet/WithdrawCard';
import { useWallet } from '@/lib/wallet/useWallet';

const TITLE = '我的钱包';

function WalletScreen() {
  const wallet = useWallet();
  const header = <AppHeader back title={TITLE} />;

  if (wallet.loading) {
    return (
      <Screen header={header}>
        <Loading />
      </Screen>
    );
  }
  return (
    <Screen scroll header={header} refreshing={wallet.refreshing} onRefresh={wallet.refresh}>
      <BalanceCard balance={wallet.balance} />
      {!wallet.balance.wechatBound && <BindBanner busy={wallet.binding} onPress={wallet.bind} />}
      <WithdrawCard wallet={wallet} />
      <BalanceLogs logs={wallet.logs} />
    </Screen>
  );
}

export default withSignIn(TITLE, WalletScreen);
