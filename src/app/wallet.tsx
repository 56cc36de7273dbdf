import { SignedIn } from '@/components/session/SignedIn';
import { AppHeader, Loading, Screen } from '@/components/ui';
import { BalanceCard } from '@/components/wallet/BalanceCard';
import { BalanceLogs } from '@/components/wallet/BalanceLogs';
import { BindBanner } from '@/components/wallet/BindBanner';
import { WithdrawCard } from '@/components/wallet/WithdrawCard';
import { useWallet } from '@/lib/wallet/useWallet';

export default function WalletScreen() {
  return (
    <Screen header={<AppHeader back title="我的钱包" />} fullWidth>
      <SignedIn>
        <WalletBody />
      </SignedIn>
    </Screen>
  );
}

function WalletBody() {
  const wallet = useWallet();
  if (wallet.loading) return <Loading />;
  return (
    <Screen scroll refreshing={wallet.refreshing} onRefresh={wallet.refresh}>
      <BalanceCard balance={wallet.balance} />
      {!wallet.balance.wechatBound && <BindBanner busy={wallet.binding} onPress={wallet.bind} />}
      <WithdrawCard wallet={wallet} />
      <BalanceLogs logs={wallet.logs} />
    </Screen>
  );
}
