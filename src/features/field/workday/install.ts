import { quietly } from '@/core/async/quietly';
import { registerWipeTimerCanceller } from '@/core/session/sign-out/wipeSteps';
import { setTrackingPort } from '@/core/session/tracking';
import { onAccountShred } from '@/core/storage/accountSwitch';
import { setBackgroundWork } from '@/core/sync/backgroundSync';
import { useSyncStore } from '@/core/sync/syncStore';
import { location } from '@/platform/location/location';
import { notifications } from '@/platform/notifications/notifications';

import { applyCrmOutboxState, registerFieldHandlers } from '../base/fieldQueue';
import { invalidate } from '../base/invalidate';
import { onLocationWake } from './day/locationTask';
import { sendShiftEnd, sendShiftStart } from './day/shiftHandlers';
import { maybeAutoEndDay } from './dayAutoEnd';
import { sendPlanDelete, sendPlanPatch, sendPlanUpsert } from './planned/planHandlers';
import { flushPendingPings } from './route/pings';
import { clearTrackedRep, setTrackedRep } from './route/trackedRep';
import { LOCATION_TASK, stopTrackingTaskOnly } from './route/tracking';
import { sendPhotoToServerVisit, sendVisitBundle, sendVisitCancel, sendVisitPhoto } from './visit/visitHandlers';
import { attachAudio, sendFile, transcribeAudio } from './visit/voiceNoteHandlers';

/** Reminders name clients, and would ring for whoever has the phone next. */
const cancelReminders = (): void => void quietly(() => notifications.cancelAll());

/** At every start. Each function is named inside an arrow, so that its file loads when it is first needed. */
export function installWorkday(): void {
  registerFieldHandlers({
    crm_start_shift: (...args) => sendShiftStart(...args),
    crm_end_shift: (...args) => sendShiftEnd(...args),
    crm_submit_visit_bundle: (...args) => sendVisitBundle(...args),
    crm_cancel_visit: (...args) => sendVisitCancel(...args),
    crm_attach_visit_photo: (...args) => sendVisitPhoto(...args),
    upload_file: (...args) => (args[0]['visit_id'] ? sendPhotoToServerVisit : sendFile)(...args),
    attach_audio: (...args) => attachAudio(...args),
    transcribe_note: (...args) => transcribeAudio(...args),
    planned_visit_upsert: (...args) => sendPlanUpsert(...args),
    planned_visit_patch: (...args) => sendPlanPatch(...args),
    planned_visit_delete: (...args) => sendPlanDelete(...args),
    // an older version may have left one in the queue
    planned_visit_done_by_client: async () => ({ ok: true }),
  });
  // a photo that was refused, or given up, is no longer on its way
  useSyncStore.subscribe(({ failedCount }, before) => {
    if (failedCount !== before.failedCount) invalidate('crm-visit-photos');
  });
  applyCrmOutboxState();
  setBackgroundWork({
    applyCrmOutboxState,
    maybeAutoEndDay: () => maybeAutoEndDay(),
    flushPendingPings: () => flushPendingPings(),
  });
  setTrackingPort({ setTrackedRep, clearTrackedRep, stopTrackingTaskOnly });
  location.defineTask(LOCATION_TASK, (wake) => onLocationWake(wake));
  registerWipeTimerCanceller(cancelReminders);
  onAccountShred(cancelReminders);
}
