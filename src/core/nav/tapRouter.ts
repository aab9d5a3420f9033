import type { OneShot } from './oneShot';

interface TapRouterPorts {
  launchDone: Pick<OneShot, 'on'>;
  /** Null when the notification opens nothing. */
  route(data: unknown): string | null;
  navigate(path: string): void;
}

/** The phone may tell the same tap twice, and tells one that starts the app before there is anything to open. */
export function createTapRouter({ launchDone, route, navigate }: TapRouterPorts) {
  const handled = new Set<string>();
  return {
    tap(notificationId: string, data: unknown): void {
      if (handled.has(notificationId)) return;
      if (notificationId) handled.add(notificationId);
      launchDone.on(() => {
        const path = route(data);
        if (path) navigate(path);
      });
    },
  };
}
