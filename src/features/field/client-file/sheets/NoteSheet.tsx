import { useState } from 'react';

import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { addNote, NOTE_MAX } from '../../clientbook/profileWrites';
import { Err } from '../../kit/captions';
import { failedLine } from '../../kit/failureText';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useSave } from '../../kit/useSave';

interface Props {
  clientId: string;
  visible: boolean;
  onClose: () => void;
}

/** The text stays when the sheet is closed, until it is saved. */
export function NoteSheet({ clientId, visible, onClose }: Props) {
  const [t, save] = [useT(), useSave()];
  const [text, setText] = useState('');
  function saved(): void {
    setText('');
    onClose();
  }
  return (
    <Sheet visible={visible} onClose={onClose} title={t('clientProfile.notes.add')}>
      <LabelledInput
        inside
        multiline
        label={t('clientProfile.notes.placeholder')}
        value={text}
        onChangeText={setText}
        maxLength={NOTE_MAX}
      />
      <Err text={failedLine(t, 'clientProfile.notes.failed', save.error)} />
      <GlassCta
        icon="checkmark"
        label={t('clientProfile.notes.save')}
        disabled={save.busy || !text.trim()}
        onPress={() => save.run(() => addNote(clientId, text), saved)}
      />
    </Sheet>
  );
}
