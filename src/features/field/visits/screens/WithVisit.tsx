import { type ReactNode, useMemo } from 'react';

import { orElse } from '@/core/async/quietly';
import { useT } from '@/core/lang/useT';

import { CrmPage, CrmScroll } from '../../kit/CrmPage';
import { Notice } from '../../kit/Notice';
import { QueryNotice } from '../../kit/QueryNotice';
import type { CrmVisit } from '../../workday/crmVisit';
import { getLocalVisit } from '../../workday/localVisits';
import { useVisit } from '../../workday/visitReads';

interface Props {
  id: string;
  /** `visitKey` stays the same when the server gives the visit an id of its own. */
  children: (visit: CrmVisit, visitKey: string) => ReactNode;
}

export function WithVisit({ id, children }: Props) {
  const t = useT();
  const visitKey = useMemo(() => orElse(() => getLocalVisit(id)?.id, null) ?? id, [id]);
  const query = useVisit(visitKey);
  if (query.data) return children(query.data, visitKey);
  const isUnknown = id === '' || query.error?.message === 'not_found';
  return (
    <CrmPage title={t('visits.one')}>
      <CrmScroll>{isUnknown ? <Notice text={t('visits.notFound')} /> : <QueryNotice query={query} />}</CrmScroll>
    </CrmPage>
  );
}
