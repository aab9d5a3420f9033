import { connectivity } from '@/core/net/connectivity';
import { isEntitled, onEntitlementsChange } from '@/core/session/entitlements';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

import { registerFieldHandlers } from '../base/fieldQueue';
import { refreshClientBook } from './refreshClientBook';
import {
  sendAdoption,
  sendChange,
  sendChangeWithPhoto,
  sendFlag,
  sendNewClient,
  sendPost,
  sendReminder,
} from './sending/handlers';

/** The first refresh waits, so that it does not slow the first screen's requests. */
const FIRST_REFRESH_MS = 6000;

/** Not without a network, since a failed attempt holds the next back for half an hour. Nor in a wake without screens. */
function refreshIfCrm(): void {
  if (isEntitled('crm') && connectivity.isOnline() && appState.current() !== 'background') void refreshClientBook();
}

/** Gives the function that removes the triggers. */
export function initFieldPackRefresh(): () => void {
  const stops = [
    appState.subscribe((status) => status === 'active' && refreshIfCrm()),
    connectivity.subscribe(refreshIfCrm),
    // whoever signs in later gets the right with the bootstrap
    clock.after(FIRST_REFRESH_MS, () => {
      refreshIfCrm();
      stops.push(onEntitlementsChange(refreshIfCrm));
    }),
  ];
  return () => stops.forEach((stop) => stop());
}

/** Each handler is named inside an arrow, so that its file loads when it is first needed. */
export const registerClientHandlers = (): void =>
  registerFieldHandlers({
    upsert_adoption: (...args) => sendAdoption(...args),
    crm_reminder_set: (...args) => sendReminder(...args),
    crm_client_change_photo: (...args) => sendChangeWithPhoto(...args),
    crm_client_change: (...args) => sendChange(...args),
    crm_bff_post: (...args) => sendPost(...args),
    crm_client_create: (...args) => sendNewClient(...args),
    flag_client: (...args) => sendFlag(...args),
  });

export function installClientbook(): void {
  registerClientHandlers();
  initFieldPackRefresh();
}
