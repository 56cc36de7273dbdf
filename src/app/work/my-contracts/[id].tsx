/*
 * Shows one of the employee's own contracts, with its state, its text as HTML and, while it awaits
 * their signature, the signing controls in the footer. The id comes from the route and is checked
 * before anything is fetched. Signing hands its result to the query's setData, so the pill, the
 * note and the footer all follow from the new contract.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { MyContractSigning } from '@/components/work/hr/MyContractSigning';
import { MissingRecord, Pill, QueryState, WorkScreen } from '@/components/work/kit';
import { HtmlView } from '@/lib/device/HtmlView';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { contentPage } from '@/lib/work/esign/contentPage';
import {
  awaitsMySignature,
  myContractNote,
  myContractPill,
  pushedLine,
  type MyContract,
} from '@/lib/work/hr/myContracts';
import { myContractsApi } from '@/lib/work/hr/myContractsApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '我的合同';
/**
 * The const assertion keeps the icon's name a literal type instead of a plain string.
 */
const NO_CONTRACT = { icon: 'document-text-outline', title: '合同不存在' } as const;

export default function MyContractScreen() {
  const id = routeId(useScreenParams().id);
  // The page is a component of its own so that its query runs with a usable id alone. The key
  // remounts it for another contract, so no state of the previous one carries over.
  return id ? <MyContractPage key={id} id={id} /> : <MissingRecord title={TITLE} empty={NO_CONTRACT} />;
}

function MyContractPage({ id }: { id: number }) {
  // The id is the argument for get. Until the data is there, the subtitle, footer and paper are
  // left out and QueryState stands alone.
  const query = useWorkQuery(myContractsApi.get, [id], { cached: true });
  const contract = query.data;

  return (
    <WorkScreen
      raw
      title={TITLE}
      subtitle={contract?.title}
      footer={
        contract &&
        awaitsMySignature(contract) && (
          <MyContractSigning contract={contract} onSigned={query.setData} reload={query.reload} />
        )
      }
    >
      <View style={styles.body}>
        <QueryState query={query} />
        {contract && <Paper contract={contract} />}
      </View>
    </WorkScreen>
  );
}

/**
 * An empty content counts as missing here, because || also replaces an empty string, and the
 * placeholder goes through contentPage like a real text.
 */
function Paper({ contract }: { contract: MyContract }) {
  // May be empty; the double negation below keeps an empty string from being rendered outside a
  // Text, which React Native does not allow.
  const note = myContractNote(contract);
  return (
    <>
      <View style={styles.head}>
        <Pill {...myContractPill(contract, colors.inkTertiary)} />
        <Text numberOfLines={1} style={styles.pushed}>
          {pushedLine(contract)}
        </Text>
      </View>
      <View style={styles.paper}>
        <HtmlView label="合同正文" html={contentPage(contract.content || '<p>暂无合同正文。</p>')} />
      </View>
      {!!note && <Text style={textStyles.captionMuted}>{note}</Text>}
    </>
  );
}

/**
 * The paper takes the height left over, but at least 240, and clips the HTML to its rounded
 * corners.
 */
const styles = StyleSheet.create({
  body: { flex: 1, gap: spacing.sm, padding: spacing.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  pushed: { ...textStyles.captionMuted, flex: 1 },
  paper: {
    flex: 1,
    minHeight: 240,
    overflow: 'hidden',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
    borderRadius: radius.lg,
    backgroundColor: colors.white,
  },
});
