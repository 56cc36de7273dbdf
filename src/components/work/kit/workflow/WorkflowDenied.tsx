import { WorkScreen } from '../frame/WorkScreen';
import { HrEmpty } from '../hr/HrEmpty';

export function WorkflowDenied({ title }: { title: string }) {
  return (
    <WorkScreen title={title}>
      <HrEmpty title="当前账号暂无此项权限" detail="请切换已授权的工作端，或联系管理员。" />
    </WorkScreen>
  );
}
