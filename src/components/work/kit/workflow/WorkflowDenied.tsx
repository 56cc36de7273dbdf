import { WorkScreen } from '../frame/WorkScreen';
import { HrEmpty } from '../hr/HrEmpty';

interface WorkflowDeniedProps {
  title: string;
  /** In place of the usual words. */
  denial?: { title: string; detail?: string };
}

const USUAL = { title: '当前账号暂无此项权限', detail: '请切换已授权的工作端，或联系管理员。' };

export function WorkflowDenied({ title, denial = USUAL }: WorkflowDeniedProps) {
  return (
    <WorkScreen title={title}>
      <HrEmpty {...denial} />
    </WorkScreen>
  );
}
