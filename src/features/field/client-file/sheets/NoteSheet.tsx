import { useState } from 'react';

import { perOwner } from '@/core/feature/perOwner';
import { useT } from '@/core/lang/useT';
import { GlassCta } from '@/ui/looks/glass/GlassCta';

import { addNote, NOTE_MAX } from '../../clientbook/profileWrites';
import { Err } from '../../kit/captions';
import { LabelledInput } from '../../kit/LabelledInput';
import { Sheet } from '../../kit/Sheet';
import { useFieldWrite } from '../../kit/useFieldWrite';

interface Props {
  clientId: string;
  visible: boolean;
  onClose: () => void;
}

/** What is written about a client stays until it is saved, also when the sheet, its tab or its page is left. */
const drafts = perOwner(() => new Map<string, string>());

export function NoteSheet({ clientId, visible, onClose }: Props) {
  const t = useT();
  const write = useFieldWrite('clientProfile.notes.failed');
  const [text, setText] = useState(() => drafts().get(clientId) ?? '');
  function type(next: string): void {
    drafts().set(clientId, next);
    setText(next);
  }
  async function save(): Promise<void> {
    const end = await write.send(addNote(clientId, text));
    if (end?.kind !== 'done') return;
    type('');
    onClose();
  }
  return (
    <Sheet visible={visible} onClose={onClose} title={t('clientProfile.notes.add')}>
      <LabelledInput
        inside
        multiline
        label={t('clientProfile.notes.placeholder')}
        value={text}
        onChangeText={type}
        maxLength={NOTE_MAX}
      />
      <Err text={write.notice} />
      <GlassCta
        icon="checkmark"
        label={t('clientProfile.notes.save')}
        disabled={write.busy || !text.trim()}
        onPress={() => void save()}
      />
    </Sheet>
  );
}
