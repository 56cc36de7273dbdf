import { AIFilterHeader } from '@/components/match/AIFilterHeader';
import { AIMatchFlow } from '@/components/match/AIMatchFlow';
import { AITimeRange } from '@/components/match/AITimeRange';
import { CourseCard } from '@/components/match/CourseCard';
import {
  AIChoiceChips,
  AIDateStrip,
  AIFormHead,
  AIHintPill,
  AIMatchPanel,
} from '@/components/match/formFields';
import { AppHeader } from '@/components/ui';
import { searchCourses } from '@/lib/course/api';
import { useToday } from '@/lib/load/useNow';
import { useArea } from '@/lib/location/store';
import {
  CLASS_TYPE_OPTIONS,
  COURSE_BUDGET_OPTIONS,
  COURSE_SORT_OPTIONS,
  filterCourseListings,
  NEW_COURSE_FORM,
  QUOTA_OPTIONS,
} from '@/lib/match/courseForm';
import { labelOf, METER_DISTANCE_OPTIONS } from '@/lib/match/options';
import { useChoices } from '@/lib/match/useChoices';
import { useMatchTime } from '@/lib/match/useMatchTime';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { sportName } from '@/lib/sports/catalogue';

export default function CourseMatchScreen() {
  const { cityCode, lat, lon } = useArea();
  const today = useToday();
  const asked = useScreenParams();
  const time = useMatchTime([14, 18], asked.date);
  const { form, one } = useChoices({ ...NEW_COURSE_FORM, sport: num(asked.sport) || NEW_COURSE_FORM.sport });
  const { sport, distance, sortBy, classType, budget, quota } = form;

  const query = { cityCode, lat, lon, ...time.query, sportTypeId: sport, distance, sortBy };

  async function fetchPage(page: number) {
    const { items, hasMore } = await searchCourses({ ...query, page });
    return { items: filterCourseListings(items, form), hasMore };
  }

  return (
    <AIMatchFlow
      header={<AppHeader title="AI 智能约课" subtitle="按条件匹配课程" back />}
      form={
        <>
          <AIFormHead>
            <AIFilterHeader note="定位用于匹配附近课程" sport={sport} onSport={one('sport').onChange} />
          </AIFormHead>
          <AIMatchPanel>
            <AIDateStrip label="日期" {...time.days} />
            <AITimeRange label="时段" {...time.hours} />
            <AIChoiceChips label="范围" options={METER_DISTANCE_OPTIONS} {...one('distance')} />
            <AIChoiceChips label="课程" options={CLASS_TYPE_OPTIONS} {...one('classType')} />
            <AIChoiceChips label="预算" options={COURSE_BUDGET_OPTIONS} {...one('budget')} />
            <AIChoiceChips label="名额" options={QUOTA_OPTIONS} {...one('quota')} />
            <AIChoiceChips label="排序" options={COURSE_SORT_OPTIONS} {...one('sortBy')} />
          </AIMatchPanel>
        </>
      }
      matchingLabel="AI 正在为你选课"
      summary={
        <AIHintPill
          text={`${sportName(sport) || '全部'} · ${time.text} · ${labelOf(CLASS_TYPE_OPTIONS, classType)}`}
        />
      }
      conditionKey={[...Object.values(query), classType, budget, quota].join('-')}
      fetcher={fetchPage}
      keyExtractor={(lesson) => String(lesson.scheduleId)}
      renderItem={(lesson) => <CourseCard c={lesson} today={today} />}
      emptyTitle="暂无匹配课程"
      emptyText="换个时段、预算或班型再试试"
    />
  );
}
