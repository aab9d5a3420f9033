import { View } from 'react-native';

import type { ViewContext } from '@/core/format/viewContext';
import { FieldLabel } from '@/ui/form/FieldLabel';
import { TextArea } from '@/ui/form/TextArea';

import { CONF_NOTE_MAX } from '../conference';
import { rt, type RqKey } from '../formats';

interface Props {
  ctx: ViewContext;
  /** A text of the family. */
  label: RqKey;
  note: string;
  onNote: (note: string) => void;
}

/** A few words with a request or a decision; every kind takes as many as a conference. */
export function NoteField({ ctx, label, note, onNote }: Props) {
  const t = rt(ctx);
  return (
    <View>
      <FieldLabel label={t(label)} optional={t('optional')} />
      <TextArea value={note} onChange={(text) => onNote(text.slice(0, CONF_NOTE_MAX))} label={t(label)} />
    </View>
  );
}
