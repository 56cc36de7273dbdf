/*
 * Opens the edit form for the trial the route points at, or a loading or not-found screen while
 * there is none. Keying the form by trial id gives another trial fresh form state.
 */
import { MissingRecord } from '@/components/work/kit';
import { TrialEditForm } from '@/components/work/trials/TrialEditForm';
import { useRouteTrial } from '@/lib/work/trials/current';
import { NO_TRIAL } from '@/lib/work/trials/labels';

const TITLE = '修改体验信息';

export default function TrialEditScreen() {
  const { query, trial } = useRouteTrial();

  if (trial) return <TrialEditForm key={trial.id} title={TITLE} trial={trial} />;
  return (
    <MissingRecord
      title={TITLE}
      load={query}
      loadingText="正在加载…"
      empty={{ ...NO_TRIAL, text: '请回到体验记录重新打开' }}
    />
  );
}
