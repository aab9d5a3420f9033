import { addLifecycleBreadcrumb } from '@/core/report/report';
import { appState } from '@/platform/app-state/appState';
import type { AppStatus } from '@/platform/app-state/port';
import { splash } from '@/platform/splash/splash';

let treeRendered = false;

/** Whether there is something below the phone's start picture. */
export function setTreeRendered(rendered: boolean): void {
  treeRendered = rendered;
}

interface Ports {
  onChange(listener: (status: AppStatus) => void): () => void;
  isRendered(): boolean;
  hide(): Promise<void>;
  breadcrumb(event: string): void;
}

/** A start that went to the background with its picture still up must not come back with it. */
export const installForegroundHide = ({ onChange, isRendered, hide, breadcrumb }: Ports): (() => void) =>
  onChange((status) => {
    if (status === 'inactive') return;
    breadcrumb(`app_state.${status}`);
    if (status === 'active' && isRendered()) hide().catch(() => undefined);
  });

export const followForeground = (): (() => void) =>
  installForegroundHide({
    onChange: appState.subscribe,
    isRendered: () => treeRendered,
    hide: splash.hide,
    breadcrumb: (event) => addLifecycleBreadcrumb({ event }),
  });
