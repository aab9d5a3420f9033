import { useState } from 'react';

import { useSend } from '@/core/feature/useSend';
import type { TextKey } from '@/core/lang/i18n';
import { openLink } from '@/platform/links/openLink';
import { sharing } from '@/platform/share/sharing';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { useDoubleTap } from '@/ui/page/useDoubleTap';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { blocked } from '../../kit/blocked';
import { ReadPage } from '../../kit/ReadPage';
import { realSavePorts } from '../../kit/saving';
import { useEventsBase } from '../../kit/useBase';
import { Hint } from '../../kit/Words';
import { EVENTS_PATH } from '../../links';
import type { EventDetail } from '../data/event';
import { changeStatus, type StatusAction } from '../data/saveEvent';
import { detailVM } from '../model/detailVM';
import { EventBody } from '../parts/EventBody';
import { useEvent } from './useEvent';

function bannerOf(outcome: Awaited<ReturnType<typeof changeStatus>>): TextKey | null {
  if (outcome.kind === 'done') return null;
  if (outcome.kind === 'changed') return 'events.error_invalid_transition';
  if (outcome.kind === 'offline') return 'events.saving_needs_internet';
  const isLate = outcome.kind === 'invalid' && outcome.fields.some(({ code }) => code === 'in_past');
  return isLate ? 'events.error_status_in_past' : 'events.couldnt_save';
}

export function EventScreen({ id }: { id: string }) {
  const base = useEventsBase();
  const { ctx, nav, served } = base;
  const { t } = ctx;
  const read = useEvent(base, id);
  const { busy, run } = useSend();
  const tap = useDoubleTap();
  const [banner, setBanner] = useState<TextKey | null>(null);
  const [answered, setAnswered] = useState<{ event: EventDetail; over: EventDetail | null } | null>(null);
  const instead = blocked(served?.view, [read], EVENTS_PATH);
  if (instead || !served) return instead;

  // what an action has answered stands until the next read, or it would hide every later edit
  const event = answered?.over === read.data ? answered.event : read.data;
  async function act(action: StatusAction): Promise<void> {
    if (!event || tap.isSecond()) return;
    const outcome = await run(() => changeStatus(event, action, realSavePorts(base.source)));
    if (!outcome) return;
    if (outcome.kind === 'gone') return nav.replace(EVENTS_PATH);
    tap.moved(); // the opposite action now stands in the same place
    setBanner(bannerOf(outcome));
    if (outcome.kind !== 'done' && outcome.kind !== 'changed') return;
    if (outcome.event) setAnswered({ event: outcome.event, over: read.data });
    read.refresh();
  }
  const share = (url: string) => void sharing.shareText(url).catch(() => setBanner('events.shareFailed'));

  const vm = event && detailVM(ctx, served, event);
  const edit = vm?.edit;
  return (
    <ReadPage base={base} title={t('events.event')} read={read}>
      {vm && <EventBody vm={vm} onOpen={nav.open} onMap={(url) => void openLink(url)} onShare={share} />}
      {banner && <ErrorBanner text={t(banner)} />}
      {vm?.actions.map(({ key, label }) =>
        key === 'close' ? (
          <GhostButton key={key} label={label} disabled={busy} onPress={() => void act(key)} />
        ) : (
          <PulseCta key={key} label={label} busy={busy} onPress={() => void act(key)} />
        ),
      )}
      {edit && <GhostButton icon="pencil" label={t('common.edit')} disabled={busy} onPress={() => nav.open(edit)} />}
      <Hint text={vm?.footnote} />
    </ReadPage>
  );
}
