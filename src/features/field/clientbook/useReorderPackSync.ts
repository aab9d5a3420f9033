import { useEffect } from 'react';

import { quietly } from '@/core/async/quietly';
import { recordOf } from '@/core/feature/parse';
import type { Language, Translate } from '@/core/lang/i18n';
import { useLanguage, useT } from '@/core/lang/useT';
import { isViewingAs } from '@/core/session/view-as/viewAs';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

import { crmBff } from '../base/crmBff';
import { useFieldUser } from '../base/fieldUser';
import {
  type AlertTexts,
  clearPack,
  compactPack,
  PACK_MAX_AGE_MS,
  planMorning,
  readPack,
  savePack,
} from './reorderPack';
import { isForbidden, parseEasyRows } from './reorderReads';

export const alertTexts = (t: Translate, language: Language): AlertTexts => ({
  nearbyTitle: t('easyOrders.alerts.nearbyTitle'),
  nearbyBody: t('easyOrders.alerts.nearbyBody'),
  morningTitle: t('easyOrders.alerts.morningTitle'),
  morningBody: t('easyOrders.alerts.morningBody'),
  arabic: language === 'ar',
});

/** Fetches the pack unless it is young and in that language. */
export async function syncReorderPack(userId: string, texts: AlertTexts, isWanted = () => true): Promise<void> {
  // the reminders would ring on the viewer's phone
  if (isViewingAs()) return;
  const kept = readPack(userId);
  if (kept?.texts.arabic === texts.arabic && Math.abs(clock.now() - kept.fetched_at) < PACK_MAX_AGE_MS) return;
  try {
    const { rows } = recordOf(await crmBff('/field/reorder-pack'));
    if (!isWanted() || !Array.isArray(rows)) return;
    savePack(userId, compactPack(parseEasyRows(rows), texts, clock.now()));
  } catch (error) {
    if (!isForbidden(error)) return;
    clearPack(userId);
  }
  await quietly(() => planMorning(userId));
}

/** Keeps the pack fresh for as long as its caller is mounted. */
export function useReorderPackSync(): void {
  const { id, enabled } = useFieldUser();
  const t = useT();
  const language = useLanguage();
  useEffect(() => {
    if (!enabled) return;
    let isMounted = true;
    let running: Promise<unknown> | null = null;
    function run(): void {
      running ??= syncReorderPack(id, alertTexts(t, language), () => isMounted).finally(() => (running = null));
    }
    run();
    const stop = appState.subscribe((status) => status === 'active' && run());
    return () => {
      isMounted = false;
      stop();
    };
  }, [id, enabled, t, language]);
}
