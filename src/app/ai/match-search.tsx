import { StyleSheet } from 'react-native';

import { AIFilterHeader } from '@/components/match/AIFilterHeader';
import { AIMatchFlow } from '@/components/match/AIMatchFlow';
import { AITimeRange } from '@/components/match/AITimeRange';
import {
  AIChoiceChips,
  AIDateStrip,
  AIFormHead,
  AIHintPill,
  AIMatchPanel,
} from '@/components/match/formFields';
import { MatchCard } from '@/components/match/MatchCard';
import { AppHeader, SearchBox } from '@/components/ui';
import { searchGroupPlays } from '@/lib/groupplay/api';
import {
  arrangePlays,
  KIND_OPTIONS,
  NEW_PLAY_SEARCH,
  ORDER_OPTIONS,
  OWN_LEVEL_OPTIONS,
  PARTY_OPTIONS,
} from '@/lib/groupplay/playSearch';
import { useToday } from '@/lib/load/useNow';
import { useArea } from '@/lib/location/store';
import { KM_DISTANCE_OPTIONS, labelOf } from '@/lib/match/options';
import { useChoices } from '@/lib/match/useChoices';
import { useMatchTime } from '@/lib/match/useMatchTime';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

export default function MatchSearchScreen() {
  const { cityCode, lat, lon } = useArea();
  const today = useToday();
  const asked = useScreenParams();
  const time = useMatchTime([18, 21], asked.date);
  const { form, one } = useChoices({ ...NEW_PLAY_SEARCH, sport: num(asked.sport) || NEW_PLAY_SEARCH.sport });
  const { sport, keyword, distance, peopleCount, ...taste } = form;

  const query = {
    cityCode,
    lat,
    lon,
    ...time.query,
    sportTypeId: sport,
    keyword: keyword.trim(),
    distance,
    peopleCount,
  };

  async function fetchPage(page: number) {
    const { items, hasMore } = await searchGroupPlays({ ...query, page });
    return { items: arrangePlays(items, taste), hasMore };
  }

  return (
    <AIMatchFlow
      header={<AppHeader back title="AI 智能找局" subtitle="按条件匹配可加入球局" />}
      form={
        <>
          <AIFormHead>
            <AIFilterHeader note="定位用于匹配附近可加入球局" sport={sport} onSport={one('sport').onChange} />
          </AIFormHead>
          <AIMatchPanel>
            <SearchBox
              query={keyword}
              placeholder="搜索球局 / 场馆"
              onChange={one('keyword').onChange}
              style={styles.keyword}
            />
            <AIDateStrip label="日期" {...time.days} />
            <AITimeRange label="时段" {...time.hours} />
            <AIChoiceChips label="范围" options={KM_DISTANCE_OPTIONS} {...one('distance')} />
            <AIChoiceChips label="需要名额" options={PARTY_OPTIONS} {...one('peopleCount')} />
            <AIChoiceChips label="排序" options={ORDER_OPTIONS} {...one('order')} />
            <AIChoiceChips label="球局类型" options={KIND_OPTIONS} {...one('kind')} />
            <AIChoiceChips label="我的水平" options={OWN_LEVEL_OPTIONS} {...one('level')} />
          </AIMatchPanel>
        </>
      }
      matchingLabel="AI 正在为你找局"
      summary={
        <AIHintPill
          text={`${sportName(sport) || '全部'} · ${time.text} · 需${labelOf(PARTY_OPTIONS, peopleCount)}`}
        />
      }
      conditionKey={[...Object.values(query), taste.order].join('-')}
      fetcher={fetchPage}
      keyExtractor={(play) => String(play.id)}
      renderItem={(play) => <MatchCard g={play} today={today} />}
      emptyTitle="暂无匹配球局"
      emptyText="换个时段、项目或人数再试试"
    />
  );
}

const styles = StyleSheet.create({
  keyword: { marginVertical: 0 },
});
