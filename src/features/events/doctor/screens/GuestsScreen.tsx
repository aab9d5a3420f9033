import { usePathRead } from '@/core/feature/usePathRead';
import { openLink } from '@/platform/links/openLink';
import { EmptyState } from '@/ui/read/EmptyState';
import { KpiRow } from '@/ui/read/team/KpiRow';

import { blocked } from '../../kit/blocked';
import { ReadListPage } from '../../kit/ReadPage';
import { Slice } from '../../kit/Slice';
import { text } from '../../kit/text';
import { useEventsBase } from '../../kit/useBase';
import { Hint, Words } from '../../kit/Words';
import { EVENTS_PATH } from '../../links';
import { eventApi, parseRsvps } from '../data/event';
import { guestKpis, guestVM } from '../model/guestVM';
import { GuestRow } from '../parts/GuestRow';
import { useEvent } from './useEvent';

/** The doctors who have answered. Their names and numbers are never stored on the phone. */
export function GuestsScreen({ id }: { id: string }) {
  const base = useEventsBase();
  const { ctx, served } = base;
  const event = useEvent(base, id);
  const read = usePathRead(base.source, served?.manage && id ? eventApi(id, 'rsvps') : null, null, {
    parse: parseRsvps,
    cache: false,
  });
  const instead = blocked(served?.manage && event.data?.can_edit !== false, [event, read], EVENTS_PATH);
  if (instead) return instead;

  const rows = read.data?.map((rsvp) => guestVM(ctx, rsvp)) ?? [];
  // the stored event may be older than the list, and the figures must add up to the rows
  const isInStep = event.data?.rsvp_count === rows.length;
  return (
    <ReadListPage
      base={base}
      title={ctx.t('events.guest_list')}
      read={read}
      data={rows}
      renderItem={({ item, index }) => (
        <Slice first={index === 0} last={index === rows.length - 1}>
          <GuestRow vm={item} onDial={(url) => void openLink(url)} />
        </Slice>
      )}
    >
      {event.data && <Words title={text(event.data.title) ?? ''} />}
      {read.data && <KpiRow tiles={guestKpis(ctx, isInStep ? event.data : null, read.data)} />}
      {read.data?.length === 0 && <EmptyState icon="users" tone="stone" title={ctx.t('events.no_rsvps_yet')} />}
      <Hint text={ctx.t('events.guests_not_kept')} />
    </ReadListPage>
  );
}
