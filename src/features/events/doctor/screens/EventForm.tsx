import { useState } from 'react';

import { tellForSure } from '@/core/feature/ask';
import { isWithdrawn } from '@/core/feature/failureOf';
import { clock } from '@/platform/clock/clock';
import { StickyBar } from '@/ui/page/StickyBar';

import { FormPage } from '../../kit/FormPage';
import type { EventsBase } from '../../kit/useBase';
import { useSaveForm } from '../../kit/useSaveForm';
import { eventPath, EVENTS_PATH } from '../../links';
import { draftFrom, type FormMode, initialDraft, rebase } from '../data/draft';
import { type EventDetail, parseEventDetail } from '../data/event';
import { eventWrites } from '../data/eventWrites';
import { checkDraft, serverErrs } from '../model/checks';
import { EventFields } from '../parts/EventFields';

interface Props {
  base: EventsBase;
  mode: FormMode;
  /** Null for a new one. */
  event: EventDetail | null;
}

export function EventForm({ base, mode, event }: Props) {
  const { ctx, nav, boot } = base;
  const { t } = ctx;
  /** The version that the next save is made against. */
  const [stored, setStored] = useState(event);
  const form = useSaveForm(
    ctx,
    () => (event ? draftFrom(event) : initialDraft(mode, clock.now(), boot)),
    (draft, now) => checkDraft(draft, mode, now, !stored && !boot?.fullReach),
    'events.changed_meanwhile',
  );

  async function save(): Promise<void> {
    if (!form.mayGo()) return;
    const { draft, uploads } = form;
    const writes = eventWrites(base.source, { mode, draft, uploads });
    let over = stored;
    let end = await form.send(over ? writes.edit(over) : writes.create());
    if (!over && end?.kind === 'earlier' && !end.isSame && !end.isElsewhere) {
      // the office has it as it was at first: what was corrected since follows
      over = parseEventDetail(end.answer);
      setStored(over);
      if (over) end = await form.send(writes.edit(over));
    }
    if (end?.kind === 'done') {
      const made = event ? null : (parseEventDetail(end.answer) ?? over);
      if (made?.status === 'live' && draft.status === 'draft')
        void tellForSure({
          title: t('events.was_published'),
          body: t('events.was_published_body'),
          buttons: [{ key: 'ok', label: t('today.ok') }],
        });
      return made ? nav.replace(eventPath(made.id)) : nav.back(); // an edit lies on its page already
    }
    if (end?.kind !== 'refused') return;
    const { failure } = end;
    if (isWithdrawn(failure)) return nav.replace(EVENTS_PATH);
    const current = parseEventDetail(failure.details['current']);
    if (over && current) {
      setStored(current);
      form.put(rebase(over, current, draft));
    } else form.tellRefusal(serverErrs(failure.fields, mode, over ? over.rsvp_count + over.guest_count : 0));
  }

  const isPublished = !stored && form.draft.status === 'live';
  return (
    <FormPage
      base={base}
      title={t(event ? 'events.edit_event' : mode === 'report' ? 'events.report_activity' : 'events.new_event')}
      banner={form.banner}
      bar={
        <StickyBar
          label={t(isPublished ? 'events.publish' : 'events.save')}
          busy={form.busy}
          bottom={0}
          onPress={() => void save()}
        />
      }
    >
      <EventFields {...form} ctx={ctx} mode={mode} isNew={!stored} brands={boot?.ownBrands ?? []} />
    </FormPage>
  );
}
