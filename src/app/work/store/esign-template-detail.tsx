/*
 * Shows one contract template read-only: its settings, the store it applies to and its body text.
 * The id from the route selects the template, and the query runs only for users who may view
 * templates. The same editor rights decide two things: whether the edit button appears, and
 * whether a hint says that editing happens elsewhere. The body opens in a sheet over the screen,
 * driven by a local flag.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Text } from 'react-native';

import { textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { EsignContentSheet } from '@/components/work/esign/EsignContentSheet';
import {
  FinanceHeadCard,
  FinanceSection,
  HeaderAction,
  Hint,
  KV,
  MissingRecord,
  PickRow,
  QueryState,
  useStadiumNames,
  WorkScreen,
} from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import {
  canEditEsignTemplate,
  editElsewhereText,
  esignOrderTypeText,
  esignTemplateRows,
  mayViewTemplates,
} from '@/lib/work/esign/templates';
import { useTemplateEditor } from '@/lib/work/esign/useTemplateEditor';
import * as esignWorkApi from '@/lib/work/facades/esignWorkApi';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '模板详情';

export default function EsignTemplateDetailScreen() {
  // Checked before Detail mounts, so an unusable id ends in the missing record screen without
  // sending a template request.
  const id = routeId(useScreenParams().id);
  return (
    <RightsScope>
      {id ? (
        <Detail id={id} />
      ) : (
        <MissingRecord
          title={TITLE}
          empty={{ icon: 'document-text-outline', title: '模板不存在，可能已被删除' }}
        />
      )}
    </RightsScope>
  );
}

function Detail({ id }: { id: number }) {
  // A separate right from editing: a user can be allowed to read a template and still get no edit
  // button.
  const enabled = useWorkStore((s) => mayViewTemplates(s.access));
  const query = useWorkQuery(esignWorkApi.template, [id], { enabled, cached: true });
  const template = query.data;
  // Describes the current user's editing rights; the edit screen applies the same
  // canEditEsignTemplate check, so a button shown here doesn't lead to a refusal there while the
  // rights and template stay the same.
  const editor = useTemplateEditor();
  const stores = useStadiumNames();
  const [reading, setReading] = useState(false);

  // Stays undefined until the template has loaded. The !! where it is rendered turns an empty text
  // into false, so no empty hint is drawn.
  const elsewhere = template && editElsewhereText(template, editor);

  // A null stadiumId means the template applies to all stores, which differs from a store whose
  // name can't be found: id 12 without a name shows as 门店 #12. Keep the two cases apart, or a
  // single-store template would look like a general one.
  return (
    <WorkScreen
      title={TITLE}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
      right={
        template &&
        canEditEsignTemplate(template, editor) && (
          <HeaderAction
            label="修改"
            accessibilityLabel="修改模板"
            onPress={() => router.push(`/work/store/esign-template-edit?id=${id}`)}
          />
        )
      }
    >
      <QueryState query={query} />
      {template && (
        <>
          <FinanceHeadCard text={template.name}>
            <Text style={textStyles.detailMuted}>{`合同适用订单类型：${esignOrderTypeText(template)}`}</Text>
            {!!elsewhere && <Hint>{elsewhere}</Hint>}
          </FinanceHeadCard>
          <FinanceSection>
            <KV k="创建时间" v={dateTimeText(template.createdAt)} />
            <KV k="修改时间" v={dateTimeText(template.updatedAt)} />
            {esignTemplateRows(template).map(({ label, value }) => (
              <KV key={label} k={label} v={value} />
            ))}
          </FinanceSection>
          <FinanceSection title="其他">
            <KV
              k="适用门店"
              v={
                template.stadiumId === null
                  ? '全部门店'
                  : (stores.get(template.stadiumId) ?? `门店 #${template.stadiumId}`)
              }
            />
            <KV k="合同摘要" v={template.summary} />
            <PickRow
              label="模板正文"
              value="查看"
              accessibilityLabel="查看模板正文"
              onPress={() => setReading(true)}
            />
          </FinanceSection>
          <EsignContentSheet
            visible={reading}
            onClose={() => setReading(false)}
            title={template.name}
            content={template.content}
            note="正文里的 {{变量}} 会在生成合同时换成实际内容。正文只能在网页后台修改。"
          />
        </>
      )}
    </WorkScreen>
  );
}
