import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { useErrorMark } from '@/ui/form/useErrorMark';
import { InFooter } from '@/ui/looks/collect/InFooter';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { rt, type RqKey } from '../formats';
import { NoteField } from './NoteField';

interface Props {
  ctx: ViewContext;
  note: string;
  onNote: (note: string) => void;
  /** What is missing, as texts of the family. */
  problems: readonly RqKey[];
  /** What became of the last try. */
  notice: string | null;
  /** Opens the request that it speaks of. */
  view: (() => void) | null;
  busy: boolean;
  disabled?: boolean;
  onSend: () => void;
}

/** The note, what is missing, and the button that sends. */
export function FormEnd({ ctx, note, onNote, problems, notice, view, ...button }: Props) {
  const t = rt(ctx);
  const { busy, disabled, onSend } = button;
  const mark = useErrorMark(problems.length > 0);
  return (
    <>
      <NoteField ctx={ctx} label="note" note={note} onNote={onNote} />
      {problems.length ? (
        <View ref={mark} collapsable={false}>
          <Note tone="warning" lines={problems.map((problem) => t(problem))} />
        </View>
      ) : null}
      {notice ? <ErrorBanner text={notice} /> : null}
      {view ? <GhostButton label={ctx.t('today.view_request')} onPress={view} /> : null}
      <InFooter>
        <PulseCta label={t('send')} icon="check" busy={busy} disabled={disabled} onPress={onSend} />
      </InFooter>
    </>
  );
}
