import { run } from '@/core/format/names';
import { VisitCell } from '@/ui/read/team/VisitCell';
import { joinA11y } from '@/ui/text/joinA11y';

import { FieldList } from '../../reading/FieldList';
import { FieldPage } from '../../reading/FieldPage';
import { StateCell } from '../../reading/StateCell';
import { emptyItem, errorItem, skeletonItem } from '../../reading/stateItem';
import { useBase } from '../../reading/useBase';
import { useDailyRead } from '../../reading/useDailyRead';
import { parseReviewers, REVIEWERS_READ } from '../data/reviewers';

/** Who reviews the visits of which teams. */
export function ReviewersScreen() {
  const base = useBase();
  const { ctx, nav, served } = base;
  const read = useDailyRead(served.visits ? REVIEWERS_READ : null, parseReviewers);
  const rows = (read.data ?? []).map(({ id, name, teams }) => {
    const title = run(name, ctx.lang);
    const pills = teams.map((team) => ({ tone: 'stone', label: run(team, ctx.lang) }) as const);
    const a11y = joinA11y(title, ...pills.map(({ label }) => label));
    return { key: id, title, meta: null, icon: 'person', flag: null, pills, target: null, a11y } as const;
  });
  const pending = read.section.state === 'loading' ? skeletonItem('loading', 2) : errorItem('error');
  const none = read.data ? emptyItem('none', ctx.t('callReviewers.none'), { icon: 'users' }) : pending;
  return (
    <FieldPage base={base} needs="visits" reads={[read]} title={ctx.t('callReviewers.title')}>
      <FieldList
        ctx={ctx}
        reads={[read]}
        data={rows}
        renderItem={({ item, index }) => (
          <VisitCell vm={item} first={index === 0} last={index === rows.length - 1} onOpen={nav.open} />
        )}
        ListEmptyComponent={<StateCell item={none} onRetry={read.refresh} />}
      />
    </FieldPage>
  );
}
