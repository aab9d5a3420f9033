import type { AppStatus } from '@/platform/app-state/port';

export interface ShieldInputs {
  readonly signedIn: boolean;
  readonly appState: AppStatus;
  readonly appLocked: boolean;
  /** Screens of the signed-in app have been shown since the start, and so stand behind the lock. */
  readonly routedIntoApp: boolean;
  readonly onLockModal: boolean;
  readonly onAuthScreen: boolean;
}

/** Whether the app has to be covered. Screens that unlock it draw nothing that others must not see. */
export function shieldVisible(app: ShieldInputs): boolean {
  if (!app.signedIn) return false;
  if (app.appState !== 'active') return true;
  return app.appLocked && app.routedIntoApp && !app.onLockModal && !app.onAuthScreen;
}
