import { focusManager, onlineManager } from '@tanstack/react-query';

import { connectivity } from '@/core/net/connectivity';
import { flushQueryPersist } from '@/core/storage/queryCache';
import { type FieldDay, fieldDay } from '@/features/field/fieldDay';
import { appState } from '@/platform/app-state/appState';
import type { AppStatePort } from '@/platform/app-state/port';

interface Ports {
  appState: AppStatePort;
  connectivity: Pick<typeof connectivity, 'isOnline' | 'subscribe'>;
  flush(): void;
  fieldDay: Pick<FieldDay, 'maybeAutoEndDay'>;
}

export function createQueryLifecycle({ appState: app, connectivity: model, flush, fieldDay: day }: Ports) {
  let isInstalled = false;

  /** Tells the query cache what it cannot see by itself on a phone. For the life of the process. */
  return function installQueryLifecycle(): void {
    if (isInstalled) return;
    isInstalled = true;
    onlineManager.setEventListener((setOnline) => {
      setOnline(model.isOnline());
      return model.subscribe(setOnline);
    });
    focusManager.setEventListener((setFocused) => app.subscribe((status) => setFocused(status === 'active')));
    app.subscribe((status) => {
      if (status === 'background') flush();
      if (status === 'active') void day.maybeAutoEndDay().catch(() => undefined);
    });
  };
}

export const installQueryLifecycle = createQueryLifecycle({
  appState,
  connectivity,
  flush: flushQueryPersist,
  fieldDay,
});
