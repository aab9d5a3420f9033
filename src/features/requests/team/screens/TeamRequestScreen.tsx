/*
 * Holds one team request while it is filled in and shows what came of sending it. The fields
 * report every edit to this screen, which merges it into the draft. A press on send checks the
 * draft here first, and only one without problems goes on to the send hook. The end which that
 * hook reports then leaves the form, marks the refused fields, or opens the sheet for a saved
 * request or for a lost voice note.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { QuestionSheet } from '@/ui/sheet/QuestionSheet';
import { SavedOfflineSheet } from '@/ui/sheet/SavedOfflineSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import type { VoiceFile } from '@/ui/voice/voiceNote';

import { REQUESTS_PATH } from '../../links';
import { useOpenedServices } from '../../screens/useOpenedServices';
import type { ServicesView } from '../../useServices';
import { checkTeamRequest, EMPTY_TEAM_DRAFT, type TeamRequestDraft } from '../data/teamRequest';
import { teamErrorsVM } from '../model/teamFormVM';
import { TeamRequestFields } from '../parts/TeamRequestFields';
import { useTeamSend } from './useTeamSend';

/** "/requests/team": a manager asks for something about somebody of the team. */
export function TeamRequestScreen() {
  const services = useOpenedServices();
  // The form is a component of its own because its hooks need the services: it is mounted only
  // once they are there, and until then nothing is drawn.
  return services && <OpenForm services={services} />;
}

function OpenForm({ services }: { services: ServicesView }) {
  const ctx = useCtx(services.now);
  const { t } = ctx;
  const { back, replace } = useNav(services.inert);
  // This one way out serves a finished send, the view button of the saved request and giving up on
  // the voice note.
  const showRequests = () => replace(REQUESTS_PATH);
  const [draft, setDraft] = useState<TeamRequestDraft>(EMPTY_TEAM_DRAFT);
  const [voice, setVoice] = useState<VoiceFile | null>(null);
  const [isRecording, setIsRecording] = useState(false);
  const [hasTried, setHasTried] = useState(false);
  const sending = useTeamSend(services, showRequests);
  const { end, refused } = sending;
  // No field is blamed before the first press on send. From then on the draft is checked at every
  // render, so an error goes as soon as its field is mended. The refused fields show only while
  // this check finds nothing.
  const own = hasTried ? checkTeamRequest(draft, ctx.now) : [];
  const errors = teamErrorsVM(ctx, own.length > 0 ? own : refused);
  // Kept as the whole end and not as a flag, since its `id` shapes the sheet below: with one, the
  // note can be sent again or left out, and without one there is a single button that leads to the
  // requests.
  const failedVoice = end?.kind === 'voice_failed' ? end : null;

  function change(part: Partial<TeamRequestDraft>): void {
    // Merged into the held draft, so that two edits before the next render do not undo each other.
    // Any edit then drops the refused fields, which were about the draft as sent. A failure that
    // names no field stays until the next send.
    setDraft((held) => ({ ...held, ...part }));
    sending.forgetRefusal();
  }
  function onSend(): void {
    setHasTried(true);
    // Checked anew with the time of the press. `own` cannot be used here: on a first press it is
    // still empty, because `hasTried` changes only with the next render.
    if (checkTeamRequest(draft, Date.now()).length === 0) void sending.send(draft, voice);
  }

  return (
    <>
      <TaskFrame
        title={t('requests.team_title')}
        onBack={back}
        backLabel={t('common.back')}
        bar={
          <StickyBar
            bottom={0}
            label={t('services.send_request')}
            note={t(isRecording ? 'team_request.stop_recording' : 'services.works_offline_saved_on_your_phone')}
            disabled={isRecording || sending.isSent}
            busy={sending.busy}
            onPress={onSend}
          />
        }
      >
        <View style={{ gap: 16 }}>
          {sending.hasFailed && <ErrorBanner text={t('team_request.send_failed')} />}
          {errors.banner && <ErrorBanner text={errors.banner} />}
          <TeamRequestFields
            ctx={ctx}
            draft={draft}
            errors={errors}
            onChange={change}
            voice={voice}
            onVoice={setVoice}
            onRecording={setIsRecording}
          />
        </View>
      </TaskFrame>
      <SavedOfflineSheet
        visible={end?.kind === 'queued'}
        title={t('services.saved_on_your_phone')}
        body={t(voice ? 'team_request.queued_without_voice' : 'team_request.queued')}
        done={t('services.done')}
        view={t('services.view_my_requests')}
        onDone={back}
        onView={showRequests}
      />
      <QuestionSheet
        visible={failedVoice !== null}
        title={t('team_request.voice_failed_title')}
        body={
          failedVoice?.id &&
          t(failedVoice.isOffline ? 'team_request.voice_failed_offline' : 'team_request.voice_failed')
        }
        onClose={() => undefined} // a touch beside it would drop the note
      >
        <PulseCta
          label={t(failedVoice?.id ? 'team_request.voice_again' : 'services.done')}
          busy={sending.busy}
          onPress={() =>
            failedVoice?.id && voice ? void sending.sendVoiceAgain(failedVoice.id, voice) : showRequests()
          }
        />
        {failedVoice?.id && (
          <GhostButton label={t('team_request.voice_without')} disabled={sending.busy} onPress={showRequests} />
        )}
      </QuestionSheet>
    </>
  );
}
