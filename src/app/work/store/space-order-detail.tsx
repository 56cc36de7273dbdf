/*
 * Turns the two route parameters into ids and hands them to useSpaceOrderDetail, which supplies
 * the content to show as well as the refresh control for the screen around it.
 */
import { useSpaceOrderDetail } from '@/components/work/courts/useSpaceOrderDetail';
import { WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';

export default function SpaceOrderDetailScreen() {
  const { id, resourceId } = useScreenParams();
  const { content, refresh, refreshing } = useSpaceOrderDetail({
    directId: routeId(id),
    resourceId: routeId(resourceId),
  });
  return (
    <WorkScreen title="场地预定详情" onRefresh={refresh} refreshing={refreshing}>
      {content}
    </WorkScreen>
  );
}
