/*
 * Lists the member's growth records as cards, each with the coach, the stadium and the review text
 * if there is one.
 */
import { withSignIn } from '@/components/session/withSignIn';
import { FollowUpCard } from '@/components/training/FollowUpCard';
import { AppHeader, LoadFace, Screen } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { listAllGrowth } from '@/lib/training/followUpsApi';

const TITLE = '成长档案';

/**
 * The link passes record id and stadium id as `id` and `sid`, the names the detail screen reads.
 * The key joins the same two values, so equal record ids from different stadiums don't clash.
 */
function GrowthListScreen() {
  const load = useLoad(listAllGrowth, []);
  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace
        load={load}
        empty={{ icon: 'leaf-outline', title: '暂无成长档案', text: '上完培训课后，教练会记录你的成长' }}
      >
        {(records) =>
          records.map((record) => (
            <FollowUpCard
              key={`${record.stadiumId}-${record.recordId}`}
              lesson={record}
              aside={record.coachName}
              line={record.stadiumName}
              snippet={record.review?.content}
              href={`/training/growth-detail?id=${record.recordId}&sid=${record.stadiumId}`}
            />
          ))
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, GrowthListScreen);
