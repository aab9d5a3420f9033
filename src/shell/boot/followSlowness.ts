import { reportResumeFirstFrame, startJsStallWatchdog } from '@/core/report/stalls';
import { appState } from '@/platform/app-state/appState';
import { clock } from '@/platform/clock/clock';
import { frames } from '@/platform/frames/frames';

/** Reports a script thread that stood still, and a return to the app that took long to draw. */
export function followSlowness(): void {
  const watchdog = startJsStallWatchdog(() => appState.current() === 'active');
  appState.subscribe((status) => {
    watchdog.resync();
    if (status !== 'active') return;
    const start = clock.now();
    frames.next(() => reportResumeFirstFrame(clock.now() - start));
  });
}
