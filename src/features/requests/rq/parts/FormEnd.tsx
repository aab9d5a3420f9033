import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { ErrorBanner } from '@/ui/shared/ErrorBanner';
import { FieldLabel } from '@/ui/shared/FieldLabel';
import { Note } from '@/ui/shared/Note';
import { TextArea } from '@/ui/shared/TextArea';

import { rt } from '../formats';

const NOTE_MAX = 1000;

interface Props {
  ctx: ViewContext;
  note: string;
  onNote: (note: string) => void;
  /** What is missing, as texts of the family. */
  problems: readonly string[];
  errorKey: string | null;
  busy: boolean;
  disabled?: boolean;
  onSend: () => void;
}

/** The note, what is missing, and the button that sends. */
export function FormEnd({ ctx, note, onNote, problems, errorKey, ...button }: Props) {
  const t = rt(ctx);
  const { busy, disabled, onSend } = button;
  return (
    <>
      <View>
        <FieldLabel label={t('note')} optional={t('optional')} />
        <TextArea value={note} onChange={(text) => onNote(text.slice(0, NOTE_MAX))} label={t('note')} />
      </View>
      {problems.length ? <Note tone="warning" lines={problems.map((problem) => t(problem))} /> : null}
      {errorKey ? <ErrorBanner text={t(errorKey)} /> : null}
      <PulseCta label={t('send')} icon="check" busy={busy} disabled={disabled} onPress={onSend} />
    </>
  );
}
