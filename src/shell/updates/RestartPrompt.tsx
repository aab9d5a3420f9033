import { useState, useSyncExternalStore } from 'react';

import { requestRuntimeRestart } from '@/core/lang/language';
import { useT } from '@/core/lang/useT';
import { updates } from '@/platform/updates/updates';

import { PopupCard } from './PopupCard';
import { RestartIcon } from './RestartIcon';

interface Props {
  hidden?: boolean;
  restart?: typeof requestRuntimeRestart;
}

/** Offers to start the update that has been downloaded. It also runs from the next start on. */
export function RestartPrompt({ hidden = false, restart = requestRuntimeRestart }: Props) {
  const t = useT();
  const isPending = useSyncExternalStore(updates.subscribe, updates.isPending);
  const [dismissed, setDismissed] = useState(false);
  const [busy, setBusy] = useState(false);
  if (hidden || dismissed || !updates.enabled || !isPending) return null;

  const dismiss = () => setDismissed(true);
  async function restartNow() {
    setBusy(true);
    const outcome = await restart('ota_restart_prompt').catch(() => 'failed');
    if (outcome === 'reloaded') return; // busy until the app is gone
    setBusy(false);
    dismiss();
  }
  return (
    <PopupCard
      tile={<RestartIcon />}
      square
      spinTile
      title={t('update_gate.restart_title')}
      body={t('update_gate.restart_body')}
      cta={t('update_gate.restart_cta')}
      onCta={() => void restartNow()}
      busy={busy}
      secondary={t('update_gate.restart_later')}
      onSecondary={dismiss}
    />
  );
}
