import { requestRuntimeRestart } from '@/core/lang/language';
import type { ReloadOutcome } from '@/core/lang/safeReload';
import { openLink } from '@/platform/links/openLink';

import { check } from './check';
import { overTheAir } from './overTheAir';
import type { UpdateDecision } from './updateRules';

interface Ports {
  check(): Promise<UpdateDecision>;
  openLink(url: string): Promise<unknown>;
  overTheAir: typeof overTheAir;
  restart(reason: string): Promise<ReloadOutcome>;
}

export const createCheckAppUpdate = ({ check: checkBuild, openLink: open, overTheAir: ota, restart }: Ports) => {
  async function restartNow(onNotRestarted?: () => void): Promise<void> {
    const outcome = await restart('me-update-button').catch(() => 'failed');
    if (outcome !== 'reloaded') onNotRestarted?.();
  }

  /**
   * The employee asks for the newest app: a new build comes from its page, a new bundle at once. `restarting` tells what
   * was asked for; when the app stays as it is after all, `onNotRestarted` is called: the next start brings the update.
   */
  return async function checkAppUpdate(
    onNotRestarted?: () => void,
  ): Promise<'latest' | 'restarting' | 'failed' | 'store'> {
    const decision = await checkBuild();
    if (decision.blocked) {
      void open(decision.url);
      return 'store';
    }
    if (!ota.enabled()) return 'latest';
    try {
      if (!(await ota.check()).isAvailable || !(await ota.fetch()).isNew) return 'latest';
    } catch {
      return 'failed';
    }
    void restartNow(onNotRestarted);
    return 'restarting';
  };
};

export const checkAppUpdate = createCheckAppUpdate({ check, openLink, overTheAir, restart: requestRuntimeRestart });
