import { useState } from 'react';

import type { Write } from '@/core/feature/useWrite';
import { useT } from '@/core/lang/useT';

import { createRefusalText, refusalText } from '../data/failure';
import { type AddedFile, AddFileSheet } from '../files/AddFileSheet';
import { NoteField } from '../kit/NoteField';
import { letterSender } from './letterSender';

const NOTE_MAX = 1000;

interface Props {
  visible: boolean;
  onClose: () => void;
  onSent: () => void;
}

export function LetterSheet({ onSent, ...sheet }: Props) {
  const t = useT();
  const [note, setNote] = useState('');
  const [letter] = useState(letterSender);

  async function submit({ file }: AddedFile, send: Write['send']) {
    const end = await letter.deliver({ title: t('po.letter_task_title'), note, file }, send);
    if (end?.kind === 'done') {
      setNote('');
      onSent();
    }
    return end;
  }

  return (
    <AddFileSheet
      {...sheet}
      where={t('po.letter_where')}
      fixedType="permit"
      submitKey="po.letter_send"
      onSubmit={submit}
      refusal={(_, failure) => (letter.hasTask() ? refusalText : createRefusalText)(t, failure)}
      disabled={note.length > NOTE_MAX}
      extra={
        <NoteField
          label={t('po.letter_note_label')}
          hint={t('po.letter_note_hint')}
          value={note}
          onChange={setNote}
          max={NOTE_MAX}
        />
      }
    />
  );
}
