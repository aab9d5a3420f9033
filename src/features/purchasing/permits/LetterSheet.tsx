import { useState } from 'react';

import { useT } from '@/core/lang/useT';

import { createErrorText, errorText } from '../data/failure';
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

  async function send({ file }: AddedFile): Promise<void> {
    await letter.send(t('po.letter_task_title'), note, file);
    setNote('');
    onSent();
  }

  return (
    <AddFileSheet
      {...sheet}
      where={t('po.letter_where')}
      fixedType="permit"
      submitKey="po.letter_send"
      onSubmit={send}
      failureText={(_, error) => (letter.hasTask() ? errorText : createErrorText)(t, error)}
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
