import { originHref, originTab, setOriginTab } from '@/core/nav/originTab';

const KEY = 'tarvo-tab';

/**
 * Browser only, before the router starts. The address of a screen that several tabs share names none of them, and the
 * router would take the first by the alphabet.
 */
export function reopenInTab(): void {
  setOriginTab(sessionStorage.getItem(KEY) ?? '');
  history.replaceState(history.state, '', originHref(location.pathname + location.search + location.hash));
  addEventListener('pagehide', () => sessionStorage.setItem(KEY, originTab()));
}
