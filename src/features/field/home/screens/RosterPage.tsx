/*
 * Reads the team roster and wraps the page, its notices and the shared empty message around
 * whatever the caller renders from it.
 */
import type { ReactNode } from 'react';

import { useT } from '@/core/lang/useT';

import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import { type RosterRow, useTeamRoster } from '../data/useTeamRoster';

/** A page over the manager's roster. */
export function RosterPage({
  title,
  of,
  children,
}: {
  title: string;
  /** What the page speaks of, where it is not the month. */
  of?: 'day';
  /**
   * A function and not plain children, as it is called with a loaded roster of at least one entry;
   * callers needn't handle loading or an empty list.
   */
  children: (roster: readonly RosterRow[]) => ReactNode;
}) {
  const t = useT();
  const read = useTeamRoster(of);
  // A refusal with status 403 is treated like an empty roster: both show the plain message in
  // place of an error, and both keep the content back even if earlier data is still there.
  const hasNone = read.failure?.status === 403 || read.data?.length === 0;
  return (
    <CrmPage title={title} sub={t('home.range.this_month')}>
      <CrmScroll refresh>
        {hasNone ? <Notice text={t('roster.none')} /> : <QueryNotice query={read} />}
        {!hasNone && read.data && children(read.data)}
      </CrmScroll>
    </CrmPage>
  );
}
