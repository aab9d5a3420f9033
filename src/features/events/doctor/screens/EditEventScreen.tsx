import { useFirst } from '@/core/feature/useFirst';
import { clock } from '@/platform/clock/clock';

import { blocked } from '../../kit/blocked';
import { FormPage } from '../../kit/FormPage';
import { ReadNotice } from '../../kit/ReadNotice';
import { useEventsBase } from '../../kit/useBase';
import { EVENTS_PATH } from '../../links';
import { modeOf } from '../data/draft';
import { EventForm } from './EventForm';
import { useEvent } from './useEvent';

export function EditEventScreen({ id }: { id: string }) {
  const base = useEventsBase();
  const read = useEvent(base, id);
  // not from a stored answer while a new one is on its way
  const opened = useFirst(() =>
    read.data && !read.refreshing ? { event: read.data, mode: modeOf(read.data, clock.now()) } : null,
  );
  const instead = blocked(base.served?.manage && opened?.event.can_edit !== false, [read], EVENTS_PATH);
  if (instead) return instead;
  if (opened) return <EventForm base={base} {...opened} />;
  return (
    <FormPage base={base} title={base.ctx.t('events.edit_event')}>
      <ReadNotice ctx={base.ctx} read={read.data ? { ...read, status: 'loading' } : read} />
    </FormPage>
  );
}
