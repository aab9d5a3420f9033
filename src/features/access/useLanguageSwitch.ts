import { useState } from 'react';

import type { Language } from '@/core/lang/i18n';
import { isViewingAs } from '@/core/session/view-as/viewAs';

import { applyLanguage } from './applyLanguage';

export interface SwitchState {
  /** Tapped, and not confirmed yet. */
  readonly asking: Language | null;
  readonly busy: boolean;
  /** "next_start": the texts have changed, and the layout turns when the app starts again. */
  readonly outcome: 'failed' | 'next_start' | null;
  ask(language: Language): void;
  confirm(): void;
  cancel(): void;
}

/** A change of the app's language, which is asked for before it restarts the app. */
export function useLanguageSwitch(apply: typeof applyLanguage = applyLanguage): SwitchState {
  const [asking, ask] = useState<Language | null>(null);
  const [busy, setBusy] = useState(false);
  const [outcome, setOutcome] = useState<SwitchState['outcome']>(null);

  async function change(language: Language): Promise<void> {
    setBusy(true);
    setOutcome(null);
    const result = await apply(language).catch(() => 'failed' as const);
    if (result === 'restarting') return; // the sheet says so until the app is gone
    // in somebody else's app a toast has told why, and another try would not help
    if (result !== 'done' && !isViewingAs()) setOutcome(result);
    setBusy(false);
    ask(null);
  }

  return {
    asking,
    busy,
    outcome,
    ask,
    confirm: () => void (asking && !busy && change(asking)),
    cancel: () => busy || ask(null),
  };
}
