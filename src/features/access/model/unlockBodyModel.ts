import type { TextKey } from '@/core/lang/i18n';
import { biometricKeys } from '@/core/lock/biometricKeys';
import type { UnlockMachineState } from '@/core/lock/unlockMachine';
import type { IconName } from '@/ui/icon/glyphs';

import { biometricGlyph } from './biometricGlyph';

/** The app itself, or payslips and the like. */
export type UnlockPurpose = 'app' | 'sensitive';

export interface UnlockBodyModel {
  readonly cta: { readonly labelKey: TextKey; readonly glyph: IconName } | null;
  readonly bannerKey: TextKey | null;
  readonly usePasswordLink: boolean;
  /** Without a network the server cannot check a password. */
  readonly password: { readonly mode: 'field' | 'offline'; readonly backKey: TextKey | null } | null;
}

export function unlockBodyModel(state: UnlockMachineState, purpose: UnlockPurpose): UnlockBodyModel {
  const { capability, passwordOpen, offline, status, amberKey } = state;
  const label = capability?.enrolled ? capability.label : null;
  const keys = biometricKeys(label);
  if (passwordOpen || !label || !keys) {
    const password = { mode: offline ? 'offline' : 'field', backKey: keys?.useInstead ?? null } as const;
    return { cta: null, bannerKey: null, usePasswordLink: false, password };
  }
  const hasFailed = status === 'failed';
  const againKey = purpose === 'sensitive' && label === 'face_id' ? 'payroll.try_face_id_again' : keys.tryAgain;
  return {
    cta: { labelKey: hasFailed ? againKey : keys.unlock, glyph: biometricGlyph(label) },
    bannerKey: hasFailed ? amberKey : null,
    usePasswordLink: true,
    password: null,
  };
}
