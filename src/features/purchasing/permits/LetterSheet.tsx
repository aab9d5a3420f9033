import { useRef, useState } from 'react';

import { useT } from '@/core/lang/useT';

import { createErrorText, errorText, PoLocalError } from '../data/failure';
import { poApi } from '../data/poApi';
import { poSession } from '../data/session';
import { type AddedFile, AddFileSheet } from '../files/AddFileSheet';
import { NoteField } from '../kit/NoteField';
import { permitLetterBody } from '../model/permits';

const NOTE_MAX = 1000;

interface Props {
  visible: boolean;
  onClose: () => void;
  onSent: () => void;
}

/** A letter is a task with a file. When only the file failed, the next try sends only the file. */
export function LetterSheet({ onSent, ...sheet }: Props) {
  const t = useT();
  const [note, setNote] = useState('');
  const taskId = useRef<string | null>(null);

  async function send({ file }: AddedFile): Promise<void> {
    const session = poSession();
    taskId.current ??= await poApi.createTask(permitLetterBody(t('po.letter_task_title'), note));
    if (!taskId.current || !session.isCurrent()) throw new PoLocalError(500, 'po_no_task');
    await poApi.upload({ entityType: 'task', entityId: taskId.current }, file, 'permit');
    taskId.current = null;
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
      failureText={(_, error) => (taskId.current ? errorText : createErrorText)(t, error)}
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
