/*
 * Shows one phone extension, with edit and delete buttons that appear once the row is loaded and
 * the user's rights cover it. The id is parsed from the route first, and without one the not-found
 * screen appears and no lookup is made. The loaded row's provider then chooses the rest: a 400
 * extension shows its key and agents, another one its extension number and users. Deleting asks
 * for confirmation and then leaves the screen.
 */
import { router } from 'expo-router';
import { Text } from 'react-native';

import { Button, showAlert, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  FinanceHeadCard,
  FinanceSection,
  HeaderAction,
  KV,
  MissingRecord,
  QueryState,
  WorkScreen,
} from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { goBackOr } from '@/lib/navigation/goBack';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { telStatusText } from '@/lib/work/calls/labels';
import { findExtension } from '@/lib/work/calls/lookups';
import { useCallActor } from '@/lib/work/calls/rights';
import {
  agentStatusText,
  canManageExtension,
  extensionKey,
  extensionTitle,
  is400,
} from '@/lib/work/calls/rules';
import type { CallExtension } from '@/lib/work/calls/types';
import * as cccApi from '@/lib/work/facades/cccApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '分机详情';
const NO_EXTENSION = { icon: 'call-outline', title: '分机不存在' } as const;

export default function CallExtensionDetailScreen() {
  const id = routeId(useScreenParams().id);
  return (
    <RightsScope>
      {id ? <Detail id={id} /> : <MissingRecord title={TITLE} empty={NO_EXTENSION} />}
    </RightsScope>
  );
}

function Detail({ id }: { id: number }) {
  // Editing and deleting are separate rights, so each has its own actor, and each is checked again
  // with this row's provider before its button is shown.
  const editor = useCallActor('editExtension');
  const deleter = useCallActor('deleteExtension');
  const query = useWorkQuery(findExtension, [id, '分机不存在，或不在当前门店'], { cached: true });
  const extension = query.data;
  // Until the row arrives the provider is passed as null. That early result is never seen, because
  // the 400 sections and the delete button all wait for the row.
  const on400 = is400(extension?.provider ?? null);
  const { busy, run } = useAction();

  const edit = () => router.push(`/work/store/call-extension-edit?id=${id}`);

  // The prompt depends on the provider: for a 400 extension it warns that the agents and the
  // matching navigation on the platform are deleted as well. The request is made only through this
  // confirmed action, and its busy flag drives the button's loading state.
  const remove = () =>
    run({
      confirm: {
        title: '提示',
        message: on400
          ? '确定删除？这个分机下的接听人和 400 平台上对应的导航也会一起删除，不能恢复。'
          : '确定删除？',
        destructive: true,
      },
      request: () => cccApi.deleteExtension(id),
      onMade: () => void showAlert('操作成功'),
      // The extension shown here no longer exists, so staying would leave a dead record on screen.
      // The list path is the fallback target.
      onDone: () => goBackOr('/work/store/call-extensions'),
      onError: '删除失败',
    });

  return (
    <WorkScreen
      title={TITLE}
      onRefresh={query.refresh}
      refreshing={query.refreshing}
      right={
        extension &&
        canManageExtension(extension.provider, editor) && (
          <HeaderAction label="修改" icon="create-outline" accessibilityLabel="修改分机" onPress={edit} />
        )
      }
      footer={
        extension &&
        canManageExtension(extension.provider, deleter) && (
          <Button title="删除" variant="danger" fullWidth loading={busy} onPress={remove} />
        )
      }
    >
      <QueryState query={query} />
      {extension && (
        <>
          <FinanceHeadCard text={extensionTitle(extension)}>
            <Text style={textStyles.captionMuted}>默认用户：{extension.userName}</Text>
            {on400 && editor.portal === 'store' && editor.hasPermission && (
              <Text style={textStyles.captionMuted}>400 号码的分机请到企业后台修改。</Text>
            )}
          </FinanceHeadCard>
          <FinanceSection>
            <KV k="备注" v={extension.remark} />
            <KV k="状态" v={telStatusText(extension.status)} />
          </FinanceSection>
          <FinanceSection title="分机信息">
            <KV k="所属号码" v={extension.number} />
            {!!extension.extName && <KV k="分机名称" v={extension.extName} />}
            {on400 ? <KV k="按键号" v={extensionKey(extension)} /> : <KV k="分机号" v={extension.ext} />}
            <KV k="门店" v={extension.stadiumName} />
          </FinanceSection>
          {on400 ? <Agents agents={extension.agents} /> : <Users users={extension.users} />}
        </>
      )}
    </WorkScreen>
  );
}

/**
 * Agents are keyed by their own id. An empty list still gets a row, which tells the user to add
 * agents in the web back office.
 */
function Agents({ agents }: Pick<CallExtension, 'agents'>) {
  return (
    <FinanceSection title="接听人">
      {agents.map(({ id, name, status }) => (
        <KV key={id} k={name || '未关联员工'} v={agentStatusText(status)} />
      ))}
      {agents.length === 0 && <KV k="接听人" v="还没有配置，请到网页后台「管理接听人」添加" />}
    </FinanceSection>
  );
}

/**
 * Rows are keyed by position, so two rows with the same user or with no user id do not clash. The
 * label falls back in steps: a row without a name but with userId 12 reads "员工 #12", and one with
 * neither reads "未关联员工".
 */
function Users({ users }: Pick<CallExtension, 'users'>) {
  return (
    <FinanceSection title="用户列表">
      {users.map(({ userId, name, weights }, index) => (
        <KV key={index} k={name || (userId ? `员工 #${userId}` : '未关联员工')} v={`权重 ${weights}`} />
      ))}
      {users.length === 0 && <KV k="接听用户" />}
    </FinanceSection>
  );
}
