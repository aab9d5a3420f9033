import type { SendEnd } from '@/core/feature/onlineWrite';
import type { Write } from '@/core/feature/useWrite';

import type { UploadFile } from '../data/multipart';
import { createdTask, poWrites } from '../data/poWrites';
import { permitLetterBody } from '../model/permits';

interface Letter {
  readonly title: string;
  readonly note: string;
  readonly file: UploadFile;
}

/** A letter is a task with a file. When only the file failed, the next try sends only the file; another note is another letter. */
export function letterSender() {
  let made: { readonly id: string; readonly note: string } | null = null;

  async function deliver({ title, note, file }: Letter, send: Write['send']): Promise<SendEnd | null> {
    if (made?.note !== note) made = null;
    if (!made) {
      const end = await send(poWrites.createTask(permitLetterBody(title, note)));
      // of a sheet that was closed before anybody knew that it had arrived
      const isThere = end?.kind === 'done' || (end?.kind === 'earlier' && end.isSame);
      const id = isThere ? createdTask(end.answer) : null;
      if (!id) return end;
      made = { id, note };
    }
    const end = await send(poWrites.upload({ entityType: 'task', entityId: made.id }, file, 'permit'));
    // "earlier": the task has a letter, whose answer was lost, and one more press sends another
    if (end?.kind === 'done' || end?.kind === 'earlier') made = null;
    return end;
  }
  return { deliver, hasTask: () => made !== null };
}
