import { useCallback, useState } from 'react';

import { ask } from '@/core/feature/ask';
import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';
import { type BilingualName, run } from '@/core/format/names';
import { Note } from '@/ui/status/Note';

import { createDesignSource, realStudioSource } from '../desk/designSource';
import { hiddenOrGated } from '../desk/hiddenOrGated';
import { Unread } from '../desk/Unread';
import { ActingContext, type StudioBase, useStudioBase } from '../desk/useBase';
import { useParam } from '../desk/useParam';
import { FormPage } from '../form/FormPage';
import { STUDIO_POST_PATH } from '../links';
import { NewRequestShell } from '../request/NewRequestShell';
import { actingCapabilitiesPath, actingPorts, parseActingCapabilities } from './actingSource';
import { PickRequesterScreen } from './PickRequesterScreen';

/** A designer picks a requester, and then has that person's own forms. */
export function ActingRoute() {
  const base = useStudioBase();
  const param = useParam();
  const card = param('card');
  return (
    hiddenOrGated(base) ??
    (card ? (
      <Acting key={card} base={base} card={card} name={{ ar: param('ar') ?? '', en: param('en') ?? '' }} />
    ) : (
      <PickRequesterScreen base={base} />
    ))
  );
}

function Acting({ base: { ctx, nav }, card, name }: { base: StudioBase; card: string; name: BilingualName }) {
  const { t } = ctx;
  // made once: a new source would empty the forms
  const load = useCallback(async () => {
    const capabilities = parseActingCapabilities(await realReadPorts.request('GET', actingCapabilitiesPath(card)));
    return capabilities && createDesignSource(actingPorts(realReadPorts, card, capabilities));
  }, [card]);
  const { data, failure, refresh } = useScreenRead(load);
  const [source, setSource] = useState(data);
  if (data && !source) setSource(data);
  const change = () => nav.replace(STUDIO_POST_PATH);

  function filed(voiceFailed: boolean): void {
    realStudioSource.touch();
    nav.back();
    void ask({
      title: t('design.filed_for', { name: run(name, ctx.lang) }),
      body: voiceFailed ? t('design.voice_note_after_failed') : null,
      buttons: [{ key: 'ok', label: t('design.done_2') }],
    });
  }

  if (source)
    return (
      <ActingContext value={{ card, name, source, change, filed }}>
        <NewRequestShell />
      </ActingContext>
    );
  return (
    <FormPage title={t('design.post_a_design')} onBack={change} action={null}>
      {failure?.kind === 'forbidden' ? (
        <Note tone="warning" text={t('design.error_not_a_requester')} />
      ) : (
        <Unread ctx={ctx} read={{ status: failure ? 'error' : 'loading', refresh }} />
      )}
    </FormPage>
  );
}
