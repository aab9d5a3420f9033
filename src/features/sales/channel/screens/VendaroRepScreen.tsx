/*
 * Shows one representative, with a bar of tabs and an Excel button when the answer is detailed.
 * One read feeds a memoised page model, and the rows are built from both. The tab and the other
 * choices, the search text and the opened entries are state of this screen, handed to the row
 * builder together with the functions that change them.
 */
import { useMemo, useState } from 'react';

import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { Frame } from '@/ui/read/Frame';

import { BiList } from '../../bi/BiList';
import { sectionRows } from '../../bi/biRows';
import { DrillHeader } from '../../bi/DrillHeader';
import { FilterRow } from '../../bi/FilterRow';
import { useBiBase } from '../../bi/useBiBase';
import { vendaroBiPaths } from '../../biPaths';
import { figureContext } from '../../figureContext';
import { useOpenSet } from '../../kit/useOpenSet';
import { useSalesRead } from '../../useSalesRead';
import { parseRepBody } from '../data/channelSchemas';
import { repPageVM } from '../model/repPageVM';
import { type RepTab, repTabsVM } from '../model/repSummaryVMs';
import { FIRST_CHOICES, type RepChoices, repPageRows } from '../parts/repPageRows';
import { RepTabBar } from '../parts/RepTabBar';
import { useRepExport } from './useRepExport';

/** One representative, within the period and the filters of the channel's BI. */
export function VendaroRepScreen({ employeeId, title }: { employeeId: string; title: string | null }) {
  const base = useBiBase('vendaro');
  const { ctx, s, figures } = base;
  const read = useSalesRead(employeeId ? vendaroBiPaths.delegate(employeeId, s) : null, {
    parse: parseRepBody,
    choice: base.store,
  });
  const [chosen, setChosen] = useState(FIRST_CHOICES);
  const [query, setQuery] = useState('');
  const [opened, toggle] = useOpenSet();
  const { data: body, receivedAt } = read;
  // Typing in the search field renders the screen again but leaves these values alone, so the
  // model is not rebuilt at each letter.
  const page = useMemo(
    () =>
      body &&
      repPageVM(figureContext(ctx, { receivedAt }), body, {
        money: figures.money,
        fallbackTitle: title ?? '',
        period: s.period,
      }),
    [ctx, body, receivedAt, figures, title, s],
  );
  // The body on show is all the file needs, so gathering sends no request. It is null while there
  // is no body or the read is dimmed.
  const excel = useRepExport(base, body && !read.dimmed ? async () => [body] : null);
  if (read.status === 'not_found') return <LeaveHome />;

  // Merges over the choices of the current render, so fields that change together belong in one
  // call; a second call would start from the same old choices.
  const choose = (next: Partial<RepChoices>) => setChosen({ ...chosen, ...next });
  const search = { value: query, onChange: setQuery };
  const rows = sectionRows(ctx, 'rep', read, 'hero', (data) =>
    page ? repPageRows({ base, body: data, page, chosen, choose, search, opened, toggle }) : [],
  );
  // The search text goes with the tab, so that what was typed for one list does not filter the
  // next.
  const select = (tab: RepTab) => {
    choose({ tab });
    setQuery('');
  };
  // The tab is the key of the list, so a change of tab mounts a new one, without the scroll
  // position or inner state of the last.
  return (
    <Frame>
      <DrillHeader base={base} title={page?.title ?? title ?? ''} trailing={body?.detailed && excel.button}>
        {body?.detailed && <RepTabBar tabs={repTabsVM(ctx, body)} active={chosen.tab} onSelect={select} />}
        {excel.banner}
      </DrillHeader>
      <BiList
        key={chosen.tab}
        base={base}
        rows={rows}
        reads={[read]}
        header={<FilterRow base={base} without={['period']} />}
      />
    </Frame>
  );
}
