import { useState } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { FormField } from '@/ui/form/FormField';
import { Pill } from '@/ui/status/Pill';

import { layout } from '../../kit/layout';
import { LimitedText } from '../../kit/LimitedText';
import { Line } from '../../kit/Line';
import { PersonRow } from '../../kit/PersonRow';
import { NOTE_MAX } from '../data/limits';
import type { UnseenChange } from '../data/useUnseenChanges';
import type { TaskPersonVM } from '../model/detailVM';
import { SentFiles } from './SentFiles';

interface Props {
  person: TaskPersonVM;
  busy: boolean;
  /** The page waits for the decision on this person. */
  isSending: boolean;
  /** The manager's own, which the person's part does not show yet. */
  decision: UnseenChange | undefined;
  /** Answers whether the decision was taken or queued. */
  onDecide: (approve: boolean, note?: string) => Promise<boolean>;
  onOpen: (path: string) => void;
}

function Decision({ busy, isSending, onDecide }: Pick<Props, 'busy' | 'isSending' | 'onDecide'>) {
  const t = useT();
  const isOff = busy && !isSending;
  /** Null until the manager wants to send the report back. */
  const [note, setNote] = useState<string | null>(null);
  if (note === null) {
    return (
      <View style={layout.stack}>
        <PulseCta
          decides
          label={t('tasks.complete')}
          disabled={isOff}
          busy={isSending}
          onPress={() => void onDecide(true)}
        />
        <GhostButton danger label={t('tasks.reject')} disabled={busy} onPress={() => setNote('')} />
      </View>
    );
  }
  const sendBack = async () => (await onDecide(false, note)) && setNote(null);
  return (
    <View style={layout.stack}>
      <FormField label={t('tasks.reject_why')} required={t('common.required')}>
        <LimitedText label={t('tasks.reject_why')} value={note} max={NOTE_MAX} onChange={setNote} />
      </FormField>
      <PulseCta
        label={t('tasks.reject_send')}
        disabled={isOff || !note.trim()}
        busy={isSending}
        onPress={() => void sendBack()}
      />
      <GhostButton label={t('common.cancel')} disabled={busy} onPress={() => setNote(null)} />
    </View>
  );
}

/** One person's part, as the manager sees it. */
export function PersonBlock({ person, decision, onOpen, ...actions }: Props) {
  const t = useT();
  const { name, chip, note, rejectNote, files, canDecide } = person;
  return (
    <View style={[layout.apart, layout.stack]}>
      <PersonRow name={name} end={<Pill pill={chip} />} />
      <Line text={note} />
      <Line text={rejectNote && t('tasks.reject_note', { note: rejectNote })} ink="warning" />
      <SentFiles files={files} onOpen={onOpen} />
      {decision && <Line text={t(decision.isWaiting ? 'tasks.queued' : 'tasks.decided')} ink="blue" />}
      {canDecide && !decision && <Decision {...actions} />}
    </View>
  );
}
