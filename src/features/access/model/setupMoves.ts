import type { ImperativeRouter } from 'expo-router';

import { useAuthStore } from '@/core/session/sessionStore';
import { clearProgress, saveSetupStep } from '@/core/session/setup/setupProgress';
import { nextStep, previousStep, REQUIRED_FIRST_RUN, type SetupStep, stepRoute } from '@/core/session/setup/setupSteps';
import { getVaultKv } from '@/core/storage/storage';
import { hardwareBack } from '@/platform/hardware-back/hardwareBack';

type Route = '/' | ReturnType<typeof stepRoute>;

interface NavPorts {
  saveStep(step: SetupStep): void;
  canGoBack(): boolean;
  back(): void;
  push(route: Route): void;
  replace(route: Route): void;
  /** Leaves the app. */
  background(): void;
  setFirstRunVersion(version: number): void;
  clearProgress(): void;
}

export const navPorts = (router: Pick<ImperativeRouter, 'canGoBack' | 'back' | 'push' | 'replace'>): NavPorts => ({
  saveStep: (step) => saveSetupStep(step),
  canGoBack: () => router.canGoBack(),
  back: () => router.back(),
  push: (route) => router.push(route),
  replace: (route) => router.replace(route),
  background: hardwareBack.leaveApp,
  setFirstRunVersion: (version) => useAuthStore.getState().setFirstRunVersion(version),
  clearProgress: () => clearProgress(getVaultKv()),
});

// the step to come is saved before the router moves, so that a restart in between finds it

export function goNext(step: SetupStep, ports: NavPorts): SetupStep | null {
  const next = nextStep(step);
  if (!next) return null;
  ports.saveStep(next);
  ports.push(stepRoute(next));
  return next;
}

export function goBack(step: SetupStep, ports: NavPorts): 'background' | 'back' | 'replace' {
  const previous = previousStep(step);
  if (!previous) {
    ports.background();
    return 'background';
  }
  ports.saveStep(previous);
  if (ports.canGoBack()) {
    ports.back();
    return 'back';
  }
  ports.replace(stepRoute(previous));
  return 'replace';
}

/** The end of the set-up. */
export function getStarted(ports: NavPorts): void {
  ports.setFirstRunVersion(REQUIRED_FIRST_RUN);
  ports.clearProgress();
  ports.replace('/');
}
