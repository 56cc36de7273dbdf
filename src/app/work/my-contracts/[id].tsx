import { StyleSheet, Text, View } from 'react-native';

import { colors, radius, spacing, textStyles } from '@/components/ui';
import { MyContractSigning } from '@/components/work/hr/MyContractSigning';
import { Pill, QueryState, WorkScreen } from '@/components/work/kit';
import { HtmlView } from '@/lib/device/HtmlView';
import { useScreenParams } from '@/lib/navigation/pane';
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

export default function MyContractScreen() {
  const id = Number(useScreenParams().id);
  const isValid = Number.isSafeInteger(id) && id > 0;
  const query = useWorkQuery(() => myContractsApi.get(id), [id], {
    cacheKey: 'app/work/my-contracts/detail',
    enabled: isValid,
  });
  const contract = query.data;

  return (
    <WorkScreen
      raw
      title="我的合同"
      subtitle={contract?.title}
      footer={
        contract &&
        awaitsMySignature(contract) && (
          <MyContractSigning key={id} contract={contract} onSigned={query.setData} />
        )
      }
    >
      <View style={styles.body}>
        {isValid ? <QueryState query={query} /> : <Text style={styles.missing}>合同不存在</Text>}
        {contract && <Paper contract={contract} />}
      </View>
    </WorkScreen>
  );
}

function Paper({ contract }: { contract: MyContract }) {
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

const styles = StyleSheet.create({
  body: { flex: 1, gap: spacing.sm, padding: spacing.md },
  missing: { ...textStyles.bodyMuted, padding: spacing.xl, textAlign: 'center' },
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
