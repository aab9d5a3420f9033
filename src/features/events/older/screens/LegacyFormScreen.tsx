import { useState } from 'react';

import { ask } from '@/core/feature/ask';
import { useFirst } from '@/core/feature/useFirst';
import { useWrite } from '@/core/feature/useWrite';
import { pick } from '@/core/format/names';
import { useAuthStore } from '@/core/session/sessionStore';
import { clock } from '@/platform/clock/clock';
import { GhostButton } from '@/ui/button/GhostButton';
import { StickyBar } from '@/ui/page/StickyBar';

import { blocked } from '../../kit/blocked';
import { FormPage } from '../../kit/FormPage';
import { ReadNotice } from '../../kit/ReadNotice';
import { useEventsBase } from '../../kit/useBase';
import { LEGACY_EVENTS_PATH, legacyEventPath } from '../../links';
import { type LegacyEvent, legacyWrites, rowIdOf } from '../data/legacyEvents';
import { endsEarly, formOf, isCapacityBad, isFilled, newBody, updateBody } from '../model/form';
import { LegacyFields } from '../parts/LegacyFields';
import { type Legacy, useLegacy, useLegacyRead } from './useLegacy';

export function NewEventScreen() {
  const base = useLegacy();
  return blocked(base.mayManage) || <Form base={base} event={null} />;
}

export function EditEventScreen({ id }: { id: string }) {
  const base = useLegacy();
  const { read, events } = useLegacyRead(base, id);
  const event = useFirst(() => (read.refreshing ? null : (events?.[0] ?? null)));
  if (event) return blocked(base.mayManage) || <Form base={base} event={event} />;
  return (
    blocked(base.mayManage, [read], LEGACY_EVENTS_PATH) || (
      <FormPage base={base} title={base.ctx.t('events.edit_event')}>
        <ReadNotice ctx={base.ctx} read={events ? { ...read, status: 'loading' } : read} />
      </FormPage>
    )
  );
}

/** Only an older session carries its brands; any other has them in the bootstrap. */
function useBrandNames(): readonly string[] {
  const ofSession = useAuthStore((session) => session.brands).map(({ name }) => name);
  const ofBootstrap = useEventsBase().boot?.ownBrands.map(({ name }) => pick(name, 'en')) ?? [];
  return ofSession.length > 0 ? ofSession : ofBootstrap;
}

function Form({ base, event }: { base: Legacy; event: LegacyEvent | null }) {
  const { ctx, nav } = base;
  const { t } = ctx;
  const { busy, notice, send } = useWrite();
  const [openedAt] = useState(clock.now);
  const brands = useBrandNames();
  const [form, setForm] = useState(() => formOf(event, openedAt));

  async function save(): Promise<void> {
    const end = await send(
      event ? legacyWrites.update(event.id, updateBody(form)) : legacyWrites.create(newBody(form, openedAt)),
    );
    const id = end?.kind === 'done' && !event ? rowIdOf(end.answer) : null;
    if (id) nav.replace(legacyEventPath(id));
    else if (end?.kind === 'done') nav.back();
  }

  async function remove(id: string): Promise<void> {
    const answer = await ask({
      title: t('events.confirmDeleteTitle'),
      body: t('events.confirmDeleteBody'),
      buttons: [
        { key: 'cancel', label: t('common.cancel'), style: 'cancel' },
        { key: 'delete', label: t('events.delete'), style: 'destructive' },
      ],
    });
    const end = answer === 'delete' ? await send(legacyWrites.remove(id)) : null;
    if (end?.kind === 'done') nav.replace(LEGACY_EVENTS_PATH);
  }

  const create = form.status === 'draft' ? 'events.createDraft' : 'events.createLive';
  return (
    <FormPage
      base={base}
      title={t(event ? 'events.edit_event' : 'events.new_event')}
      banner={notice}
      bar={
        <StickyBar
          label={t(event ? (busy ? 'events.saving' : 'events.saveChanges') : busy ? 'events.creating' : create)}
          busy={busy}
          disabled={!isFilled(form) || isCapacityBad(form) || endsEarly(form)}
          note={isFilled(form) ? null : t('events.formIncomplete')}
          bottom={0}
          onPress={() => void save()}
        />
      }
    >
      <LegacyFields
        ctx={ctx}
        form={form}
        // the event's own may be somebody else's brand
        brands={[...new Set([...(event?.brand ? [event.brand] : []), ...brands])]}
        change={(fields) => setForm((now) => ({ ...now, ...fields }))}
      />
      {event && (
        <GhostButton
          danger
          icon="trash"
          label={t('events.deleteEvent')}
          disabled={busy}
          onPress={() => void remove(event.id)}
        />
      )}
    </FormPage>
  );
}
