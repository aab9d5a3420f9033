import { useState } from 'react';

import { isWithdrawn } from '@/core/feature/failureOf';
import { useRecordWrite } from '@/core/feature/useRecordWrite';
import { openLink } from '@/platform/links/openLink';
import { sharing } from '@/platform/share/sharing';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { blocked } from '../../kit/blocked';
import { ReadPage } from '../../kit/ReadPage';
import { useEventsBase } from '../../kit/useBase';
import { Hint } from '../../kit/Words';
import { EVENTS_PATH } from '../../links';
import { type EventDetail, parseEventDetail } from '../data/event';
import { type StatusAction, statusWrite } from '../data/eventWrites';
import { detailVM } from '../model/detailVM';
import { EventBody } from '../parts/EventBody';
import { useEvent } from './useEvent';

export function EventScreen({ id }: { id: string }) {
  const base = useEventsBase();
  const { ctx, nav, served } = base;
  const { t } = ctx;
  const read = useEvent(base, id);
  const { busy, notice, refuse, send } = useRecordWrite({
    refusal({ kind, fields }) {
      if (fields.some(({ code }) => code === 'in_past')) return t('events.error_status_in_past');
      return kind === 'conflict' || fields.length > 0 ? t('events.error_invalid_transition') : null;
    },
    shown: read.data?.status,
  });
  const [answered, setAnswered] = useState<{ event: EventDetail; over: EventDetail | null } | null>(null);
  const instead = blocked(served?.view, [read], EVENTS_PATH);
  if (instead || !served) return instead;

  // what an action has answered stands until the next read, or it would hide every later edit
  const event = answered?.over === read.data ? answered.event : read.data;
  async function act(action: StatusAction): Promise<void> {
    if (!event) return;
    const end = await send(statusWrite(base.source, event, action));
    if (!end) return;
    if (end.kind === 'refused' && isWithdrawn(end.failure)) return nav.replace(EVENTS_PATH);
    const now = end.kind === 'done' ? parseEventDetail(end.answer) : null;
    if (now) setAnswered({ event: now, over: read.data });
    else read.refresh();
  }
  const share = (url: string) => void sharing.shareText(url).catch(() => refuse(t('events.shareFailed')));

  const vm = event && detailVM(ctx, served, event);
  const edit = vm?.edit;
  return (
    <ReadPage base={base} title={t('events.event')} read={read}>
      {vm && <EventBody vm={vm} onOpen={nav.open} onMap={(url) => void openLink(url)} onShare={share} />}
      {notice && <ErrorBanner text={notice} />}
      {vm?.actions.map(({ key, label }) =>
        key === 'close' ? (
          <GhostButton decides key={key} label={label} disabled={busy} onPress={() => void act(key)} />
        ) : (
          <PulseCta decides key={key} label={label} busy={busy} onPress={() => void act(key)} />
        ),
      )}
      {edit && <GhostButton icon="pencil" label={t('common.edit')} disabled={busy} onPress={() => nav.open(edit)} />}
      <Hint text={vm?.footnote} />
    </ReadPage>
  );
}
