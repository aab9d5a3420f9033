import { connectivity } from '@/core/net/connectivity';
import { addLifecycleBreadcrumb } from '@/core/report/report';
import { maybeFetchUpdate } from '@/core/updates/maybeFetchUpdate';
import { overTheAir } from '@/core/updates/overTheAir';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';

/** For the life of the process: downloads newer script bundles at the start and at returns to the app. */
export function followUpdates(): void {
  if (!overTheAir.enabled()) return;
  const look = (trigger: string) =>
    void maybeFetchUpdate(
      trigger,
      { ...overTheAir, log: (event, data) => addLifecycleBreadcrumb({ event, data }) },
      { now: clock.now(), online: connectivity.isOnline() },
    );
  look('launch');
  appState.subscribe((status) => status === 'active' && look('foreground'));
}
