/*
 * Draws the fields of a team request from a draft it does not own. Each edit goes up as a partial
 * draft with just the changed key, and the new values and error texts come back down as props. The
 * only state kept here is whether the person sheet is open. The voice note travels beside the
 * draft through callbacks of its own.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useIsOnline } from '@/core/sync/syncStore';
import { Chips } from '@/ui/form/Chips';
import { FormField } from '@/ui/form/FormField';
import { TextArea } from '@/ui/form/TextArea';
import { Note } from '@/ui/status/Note';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';
import type { VoiceFile } from '@/ui/voice/voiceNote';
import { VoiceNoteDraft } from '@/ui/voice/VoiceNoteDraft';

import { PickField } from '../../parts/PickField';
import { REASON_MAX } from '../limits';
import { kindChips, personName, privacyLine } from '../model/teamFormVM';
import { type FieldsProps, KindFields } from './KindFields';
import { PersonSheet } from './PersonSheet';

interface Props extends FieldsProps {
  voice: VoiceFile | null;
  onVoice: (voice: VoiceFile | null) => void;
  /**
   * The screen keeps its send button disabled while this has last said true, so the end of a
   * recording has to be reported as well as its start.
   */
  onRecording: (isRecording: boolean) => void;
}

/** A request about somebody of the team: who, what, why, and what the kind asks for. */
export function TeamRequestFields({ voice, onVoice, onRecording, ...form }: Props) {
  // The voice props are split off in the signature, so that `form` holds exactly what the kind's
  // own fields need and can be passed on whole.
  const { ctx, draft, errors, onChange } = form;
  const { t } = ctx;
  // Being offline does not block the form. It only adds the warning below, and only when a voice
  // note is attached.
  const isOnline = useIsOnline();
  const [isPicking, setIsPicking] = useState(false);
  const required = t('common.required');
  // Errors are filed under the names used in the request that is sent: a missing person is found
  // under `subject_employee_id`, although the draft calls it `person`.
  const { subject_employee_id: personError, kind: kindError, reason: reasonError } = errors.byField;
  const [person, kind, reason] = [t('team_request.person'), t('team_request.kind'), t('team_request.reason')];
  return (
    <View style={styles.form}>
      <FormField label={person} required={required} error={personError}>
        <PickField
          icon="person"
          label={person}
          display={personName(ctx, draft.person)}
          placeholder={t('team_request.choose_person')}
          invalid={Boolean(personError)}
          onPress={() => setIsPicking(true)}
        />
        <Text variant="caption" style={styles.hint}>
          {privacyLine(ctx, draft.person)}
        </Text>
      </FormField>
      <FormField label={kind} required={required} error={kindError}>
        <Chips
          a11yLabel={kind}
          chips={kindChips(ctx, draft.kind)}
          invalid={Boolean(kindError)}
          onSelect={(value) => onChange({ kind: value })}
        />
      </FormField>
      <KindFields {...form} />
      <FormField label={reason} required={required} error={reasonError}>
        <TextArea
          label={reason}
          value={draft.reason}
          placeholder={t('team_request.reason_placeholder')}
          maxLength={REASON_MAX}
          invalid={Boolean(reasonError)}
          onChange={(text) => onChange({ reason: text })}
        />
      </FormField>
      <VoiceNoteDraft ctx={ctx} value={voice} onChange={onVoice} onRecording={onRecording} />
      {voice && !isOnline && <Note tone="warning" text={t('team_request.voice_needs_line')} />}
      <PersonSheet
        ctx={ctx}
        visible={isPicking}
        onClose={() => setIsPicking(false)}
        onPick={(picked) => {
          onChange({ person: picked });
          // Needed because the person sheet does not close itself after a pick and would stay open
          // over the form.
          setIsPicking(false);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  form: { gap: 20 },
  hint: { marginTop: 8, color: tokens.textColors.secondary },
});
