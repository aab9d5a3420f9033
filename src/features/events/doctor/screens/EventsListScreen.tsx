import { useState } from 'react';

import { usePathRead } from '@/core/feature/usePathRead';
import { withQuery } from '@/core/net/paths';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { FlatChipRow } from '@/ui/form/FlatChipRow';
import { SectionTitle } from '@/ui/list/SectionTitle';
import { EmptyState } from '@/ui/read/EmptyState';
import { KpiRow } from '@/ui/read/team/KpiRow';

import { blocked } from '../../kit/blocked';
import { ReadListPage } from '../../kit/ReadPage';
import { Slice } from '../../kit/Slice';
import { useEventsBase } from '../../kit/useBase';
import { COMPLIANCE_PATH, NEW_EVENT_PATH, NEW_REPORT_PATH } from '../../links';
import { parseEventList } from '../data/event';
import { listVM, type Scope } from '../model/listVM';
import { EventCard } from '../parts/EventCard';

export function EventsListScreen() {
  const base = useEventsBase();
  const { ctx, nav, served } = base;
  const { t } = ctx;
  const [scope, setScope] = useState<Scope>('upcoming');
  const path = served?.view ? withQuery('/events', { scope, limit: 50 }) : null;
  const read = usePathRead(base.source, path, null, { parse: parseEventList, dim: true });
  const instead = blocked(served?.view, [read]);
  if (instead || !served) return instead;

  const vm = listVM(ctx, served, scope, read.data);
  return (
    <ReadListPage
      base={base}
      title={t('common.doctor_events')}
      read={read}
      top={<FlatChipRow chips={vm.chips} onSelect={setScope} />}
      data={vm.cards}
      renderItem={({ item, index }) => (
        <Slice first={index === 0} last={index === vm.cards.length - 1}>
          <EventCard vm={item} onOpen={nav.open} />
        </Slice>
      )}
    >
      {served.manage && (
        <>
          <PulseCta icon="plus" label={t('events.new_event')} onPress={() => nav.open(NEW_EVENT_PATH)} />
          <GhostButton icon="cal" label={t('events.report_activity')} onPress={() => nav.open(NEW_REPORT_PATH)} />
          {served.compliance && (
            <GhostButton icon="check" label={t('events.compliance_title')} onPress={() => nav.open(COMPLIANCE_PATH)} />
          )}
        </>
      )}
      <KpiRow tiles={vm.kpis} />
      {vm.section && <SectionTitle title={vm.section} />}
      {vm.empty && !read.dimmed && <EmptyState icon="cal" tone="stone" {...vm.empty} />}
    </ReadListPage>
  );
}
