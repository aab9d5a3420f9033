import { useState } from 'react';

import { useWrite } from '@/core/feature/useWrite';
import { isolate } from '@/core/format/bidi';
import type { TextKey } from '@/core/lang/i18n';
import { clock } from '@/platform/clock/clock';
import { PulseCta } from '@/ui/button/PulseCta';
import { Chips } from '@/ui/form/Chips';
import { ErrorLine } from '@/ui/form/ErrorLine';

import { Panel } from '../../kit/Panel';
import { Words } from '../../kit/Words';
import { type LegacyEvent, legacyWrites } from '../data/legacyEvents';
import { rsvpBody, type RsvpForm } from '../model/form';
import { Line, Stepper } from '../parts/fields';
import type { Legacy } from './useLegacy';

const TITLES = ['Dr.', 'Prof.', 'Ph.'] as const;
const BLANK = { name: '', phone: '', specialty: '', notes: '', guests: 1 } as const;

/** Writes down that a doctor comes. */
export function Rsvp({ base: { ctx, tell }, event }: { base: Legacy; event: LegacyEvent }) {
  const { t } = ctx;
  const write = useWrite();
  const [form, setForm] = useState<RsvpForm>({ ...BLANK, title: TITLES[0] });
  const bind = <Field extends keyof RsvpForm>(field: Field, key: TextKey) => ({
    label: t(key),
    value: form[field],
    onChange: (value: RsvpForm[Field]) => setForm((now) => ({ ...now, [field]: value })),
  });

  async function submit(): Promise<void> {
    const body = rsvpBody(event, form, clock.now());
    if (body === 'incomplete') return tell('events.required', 'events.namePhoneRequired');
    if (body === 'late') return tell('events.rsvpClosed', 'events.deadlinePassed');
    const end = await write.send(legacyWrites.rsvp(body));
    if (end?.kind !== 'done') return;
    setForm(({ title }) => ({ ...BLANK, title }));
    tell('events.rsvpConfirmed', 'events.rsvpConfirmedBody');
  }

  return (
    <Panel>
      <Words title={t('events.rsvp')} />
      <Chips
        label={t('events.doctorTitle')}
        chips={TITLES.map((value) => ({ value, label: isolate(value), selected: value === form.title }))}
        onSelect={(title) => setForm({ ...form, title })}
      />
      <Line {...bind('name', 'events.doctorName')} />
      <Line {...bind('phone', 'events.phone')} keyboardType="phone-pad" />
      <Line {...bind('specialty', 'events.specialty')} />
      <Stepper {...bind('guests', 'events.guests')} max={event.max_guests_per_rsvp} />
      <Line {...bind('notes', 'events.notes')} />
      {write.notice && <ErrorLine text={write.notice} />}
      <PulseCta label={t('events.sendRsvp')} busy={write.busy} onPress={() => void submit()} />
    </Panel>
  );
}
