/*
 * Lists the contract templates with their dates, signing need and enabled state, and opens the
 * detail screen on tap.
 */
import { router } from 'expo-router';

import { RightsScope } from '@/components/work/core/ScreenGate';
import { FinanceRecordRow, WorkList, WorkScreen } from '@/components/work/kit';
import { esignEnabledPill, esignNeedSignLine } from '@/lib/work/esign/templates';
import * as esignWorkApi from '@/lib/work/facades/esignWorkApi';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';

const TITLE = '电子合同模板';

export default function EsignTemplatesScreen() {
  // The API returns the templates in one go, so the fetcher wraps them as a single page. hasMore
  // must stay false: the fetcher ignores page numbers, and asking for a second page would return
  // the same rows again with duplicate keys.
  return (
    <RightsScope>
      <WorkScreen raw title={TITLE}>
        <WorkList
          fetcher={async () => ({ items: await esignWorkApi.templates(), hasMore: false })}
          keyExtractor={({ id }) => String(id)}
          renderItem={(template) => (
            <FinanceRecordRow
              title={template.name}
              left={[
                `创建：${dateTimeText(template.createdAt)}`,
                `修改：${dateTimeText(template.updatedAt)}`,
              ]}
              code={esignNeedSignLine(template)}
              pills={[esignEnabledPill(template)]}
              onPress={() => router.push(`/work/store/esign-template-detail?id=${template.id}`)}
            />
          )}
          emptyIcon="document-text-outline"
          emptyTitle="暂无合同模板"
          emptyText="模板需要先在网页后台的电子合同里创建"
        />
      </WorkScreen>
    </RightsScope>
  );
}
