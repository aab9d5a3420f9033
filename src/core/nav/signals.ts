import { boxRecord } from '@/core/report/blackbox';
import { clock } from '@/platform/clock/clock';

import { createFirstFrameGate } from './firstFrameGate';
import { oneShot } from './oneShot';

export const todayFirstFrame = oneShot();
export const foundersFirstFrame = oneShot();
/** The launch animation has ended or was skipped. */
export const launchDone = oneShot();
/** It is known what becomes of the session that was restored from storage. */
export const bootDecided = oneShot();

const gate = createFirstFrameGate({ signal: todayFirstFrame, setTimer: clock.after });

export const setStartIntoToday = gate.setStart;
export const leaveTodayBeforeFirstFrame = gate.leave;
/** Resolves when Today is drawn or will not be, at the latest 3 s after the first call. */
export const whenTodayFirstFrame = gate.when;

export function markTodayFirstFrame(): void {
  boxRecord('frame.first', { screen: 'today' });
  todayFirstFrame.fire();
}
