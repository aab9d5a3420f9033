import { useRef, useState } from 'react';

import { cryptoUuid } from '@/core/storage/randomValues';
import { clock } from '@/platform/clock/clock';
import { StickyBar } from '@/ui/page/StickyBar';

import { FormPage } from '../../kit/FormPage';
import { realSavePorts } from '../../kit/saving';
import type { EventsBase } from '../../kit/useBase';
import { useSaveForm } from '../../kit/useSaveForm';
import { eventPath, EVENTS_PATH } from '../../links';
import { draftFrom, type FormMode, initialDraft } from '../data/draft';
import type { EventDetail } from '../data/event';
import { saveEvent } from '../data/saveEvent';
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
  /** One for the life of the form: a lost answer and a second tap make one event. */
  const key = useRef<string | null>(null);
  const form = useSaveForm(
    ctx,
    () => (event ? draftFrom(event) : initialDraft(mode, clock.now(), boot)),
    (draft, now) => checkDraft(draft, mode, now, !stored && !boot?.fullReach),
    'events.couldnt_save',
  );

  async function save(): Promise<void> {
    const outcome = await form.submit(() => {
      const again = key.current !== null;
      key.current ??= cryptoUuid();
      return saveEvent(
        { mode, draft: form.draft, base: stored, clientUuid: key.current, again },
        realSavePorts(base.source),
      );
    });
    if (!outcome) return;
    switch (outcome.kind) {
      case 'saved':
      case 'nothing':
        if (!event && outcome.kind === 'saved' && outcome.event) return nav.replace(eventPath(outcome.event.id));
        return nav.back(); // an edit lies on its page already
      case 'gone':
        return nav.replace(EVENTS_PATH);
      case 'conflict':
        setStored(outcome.base);
        form.change(outcome.draft);
        return form.setBanner('events.changed_meanwhile');
      case 'invalid':
        return form.tellRefusal(serverErrs(outcome.fields, mode, stored ? stored.rsvp_count + stored.guest_count : 0));
      default:
        return form.tellFailure(outcome.kind);
    }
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
