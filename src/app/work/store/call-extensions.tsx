/*
 * Lists phone extensions with a search box, plus an add button for users who may create one. The
 * field updates on every keystroke, but only the debounced keyword reaches the request and the
 * list's filters. The request's result is sorted here and handed over as a single page.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  FinanceRecordRow,
  HeaderAction,
  Hint,
  SearchField,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { useDebounced } from '@/lib/load/useDebounced';
import { useCallActor } from '@/lib/work/calls/rights';
import {
  canManageExtension,
  extensionRowLines,
  sortExtensions,
  telStatusPills,
} from '@/lib/work/calls/rules';
import * as cccApi from '@/lib/work/facades/cccApi';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

const TITLE = '分机管理';
/**
 * Milliseconds to wait after typing. Entering "801" quickly changes the keyword once instead of
 * three times.
 */
const SEARCH_DELAY_MS = 300;

const add = () => router.push('/work/store/call-extension-edit');

export default function CallExtensionsScreen() {
  return (
    <RightsScope>
      <Extensions />
    </RightsScope>
  );
}

/**
 * A component of its own, so that its hooks run inside RightsScope rather than above it.
 */
function Extensions() {
  // This actor serves twice: it decides on the add button, with a null provider because no number
  // has been chosen yet, and its portal decides whether the hint about seeing only this store's
  // extensions is shown.
  const creator = useCallActor('createExtension');
  const stadiumId = useStadiumParam();
  const [typed, setTyped] = useState('');
  // Trimming keeps stray spaces out of the search: "801 " gives the same keyword as "801", so the
  // filter does not change, and a field of spaces counts as no search.
  const keyword = useDebounced(typed, SEARCH_DELAY_MS).trim();

  return (
    <WorkScreen
      raw
      title={TITLE}
      right={
        canManageExtension(null, creator) && (
          <HeaderAction label="新增" icon="add" accessibilityLabel="新增分机" onPress={add} />
        )
      }
    >
      <WorkList
        fetcher={async () => ({
          items: sortExtensions(await cccApi.extensions({ keyword, stadiumId })),
          hasMore: false,
        })}
        filters={[keyword]}
        keyExtractor={({ id }) => String(id)}
        renderItem={(extension) => (
          <FinanceRecordRow
            {...extensionRowLines(extension)}
            pills={telStatusPills(extension.status)}
            onPress={() => router.push(`/work/store/call-extension-detail?id=${extension.id}`)}
          />
        )}
        emptyTitle="暂无分机"
        emptyText={keyword ? '没有找到这个分机号码' : undefined}
        emptyIcon="call-outline"
        header={
          <View style={styles.header}>
            <SearchField placeholder="请输入分机号码进行查询" value={typed} onChangeText={setTyped} />
            {creator.portal !== 'hq' && <Hint lines={1}>只显示本门店的分机</Hint>}
          </View>
        }
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
});
