/*
 * Lists the employee's own contracts in sorted order, each card leading to the contract's page.
 * Beside a split view, the first contract of that order is offered for opening by itself, and the
 * card of the open one is outlined. The query also reloads on the myContractsChanged signal, so a
 * change announced elsewhere reaches the list without a pull.
 */
import { StyleSheet, Text, View } from 'react-native';

import { useSplitSelectStyle } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import { Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { HrEmpty, humanDateTime, Pill, QueryState, WorkScreen } from '@/components/work/kit';
import { usePaneNav, useSplitAutoOpen } from '@/lib/navigation/pane';
import {
  awaitsMySignature,
  isInForce,
  myContractPill,
  pushedLine,
  sortMyContracts,
  type MyContract,
} from '@/lib/work/hr/myContracts';
import { myContractsApi, myContractsChanged } from '@/lib/work/hr/myContractsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

/**
 * Used by the cards and by the automatic opening, so both lead to the same address.
 */
const hrefOf = ({ id }: MyContract) => `/work/my-contracts/${id}`;

function MyContractsScreen() {
  const query = useWorkQuery(myContractsApi.list, [], { cached: true, reloadOn: myContractsChanged });
  const contracts = sortMyContracts(query.data ?? []);
  // Undefined for an empty list, which the lines below rely on: no address is offered for opening,
  // and the empty notice may show once loading has ended without an error.
  const [first] = contracts;
  // The second argument tells an unloaded list from an empty one, as contracts is an empty array
  // in both cases.
  useSplitAutoOpen(first && hrefOf(first), !!query.data);

  return (
    <WorkScreen title="我的合同" onRefresh={query.refresh} refreshing={query.refreshing}>
      <QueryState query={query} />
      {contracts.map((contract) => (
        <ContractCard key={contract.id} contract={contract} />
      ))}
      {!first && !query.loading && !query.error && (
        <HrEmpty title="还没有推给你的合同" detail="人事发起劳动合同后会出现在这里，并在消息里提醒你签署。" />
      )}
    </WorkScreen>
  );
}

/**
 * The wrapped screen is what the route shows; the bare one stays private.
 */
export default withSplitView(MyContractsScreen);

/**
 * A component rather than inline markup because it calls hooks, which must not run in a loop whose
 * length changes.
 */
function ContractCard({ contract }: { contract: MyContract }) {
  // A contract without a title is named by its number: id 12 gives "合同 #12".
  const { id, title, customerSignedAt } = contract;
  const { push } = usePaneNav();
  // The route pattern and the id together identify the open contract. The outline comes last in
  // the style list, so it wins over the row's own styles.
  const outline = useSplitSelectStyle('/work/my-contracts/[id]', id);
  return (
    <Card padded role="button" onPress={() => push(hrefOf(contract))} style={[styles.row, outline]}>
      <View style={styles.texts}>
        <View style={styles.row}>
          <Text numberOfLines={2} style={styles.title}>
            {title || `合同 #${id}`}
          </Text>
          <Pill {...myContractPill(contract, colors.inkSecondary)} />
        </View>
        <Text style={textStyles.captionMuted}>{pushedLine(contract)}</Text>
        {isInForce(contract) && !!customerSignedAt && (
          <Text style={textStyles.captionMuted}>本人签署 {humanDateTime(customerSignedAt)}</Text>
        )}
      </View>
      {awaitsMySignature(contract) && <Text style={textStyles.link}>去签署</Text>}
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Card>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1, gap: spacing.xs },
  title: { ...textStyles.title, flexShrink: 1 },
});
