import { clock } from '@/platform/clock/clock';
import { openLink } from '@/platform/links/openLink';
import { GhostButton } from '@/ui/button/GhostButton';
import { LinkButton } from '@/ui/button/LinkButton';

import { blocked } from '../../kit/blocked';
import { EventHead } from '../../kit/EventHead';
import { Fact } from '../../kit/Fact';
import { Panel } from '../../kit/Panel';
import { ReadPage } from '../../kit/ReadPage';
import { text } from '../../kit/text';
import { LEGACY_EVENTS_PATH, legacyEventPath } from '../../links';
import { buildIcs, shareIcs } from '../data/ics';
import type { LegacyEvent } from '../data/legacyEvents';
import { legacyVM, mapLink } from '../model/legacyVM';
import { Rsvp } from './Rsvp';
import { type Legacy, useLegacy, useLegacyRead } from './useLegacy';

export function LegacyEventScreen({ id }: { id: string }) {
  const base = useLegacy();
  const { read, events: [event] = [] } = useLegacyRead(base, id);
  return (
    blocked(base.mayView, [read], LEGACY_EVENTS_PATH) || (
      <ReadPage base={base} title={base.ctx.t('events.event')} read={read}>
        {event && <Details base={base} event={event} />}
      </ReadPage>
    )
  );
}

function downloadIcs(event: LegacyEvent): Promise<void> {
  const { id: uid, title, starts_at: startsAt, ends_at: endsAt } = event;
  const location = [event.venue_name, event.venue_address].filter(Boolean).join(', ');
  const facts = { uid, title, description: event.description ?? event.subtitle, location, startsAt, endsAt };
  return shareIcs(event.slug || 'event', buildIcs(facts, clock.now()));
}

function Details({ base, event }: { base: Legacy; event: LegacyEvent }) {
  const { ctx, nav, tell } = base;
  const { t } = ctx;
  const vm = legacyVM(ctx, event);
  const map = mapLink(event);
  const { key: _key, ...head } = vm;
  return (
    <>
      <EventHead {...head} byline={vm.counts} />
      <Panel>
        <Fact icon="cal" title={vm.when} />
        {vm.venue && (
          <Fact icon="pin" title={vm.venue} meta={text(event.venue_address)}>
            {map && <LinkButton small label={t('events.map')} onPress={() => void openLink(map)} />}
          </Fact>
        )}
      </Panel>
      <GhostButton
        icon="cal"
        label={t('events.addToCalendar')}
        onPress={() => void downloadIcs(event).catch(() => tell('events.shareFailed'))}
      />
      {base.mayManage && (
        <GhostButton
          icon="pencil"
          label={t('common.edit')}
          onPress={() => nav.open(legacyEventPath(event.id, 'edit'))}
        />
      )}
      <Rsvp base={base} event={event} />
    </>
  );
}
