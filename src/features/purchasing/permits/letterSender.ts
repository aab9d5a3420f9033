import { PoLocalError } from '../data/failure';
import type { UploadFile } from '../data/multipart';
import { poApi } from '../data/poApi';
import { poSession } from '../data/session';
import { permitLetterBody } from '../model/permits';

/** A letter is a task with a file. When only the file failed, the next try sends only the file; another note is another letter. */
export function letterSender() {
  let made: { readonly id: string; readonly note: string } | null = null;

  async function send(title: string, note: string, file: UploadFile): Promise<void> {
    const session = poSession();
    if (made?.note !== note) made = null;
    if (!made) {
      const id = await poApi.createTask(permitLetterBody(title, note));
      if (!id || !session.isCurrent()) throw new PoLocalError(500, 'po_no_task');
      made = { id, note };
    }
    await poApi.upload({ entityType: 'task', entityId: made.id }, file, 'permit');
    made = null;
  }
  return { send, hasTask: () => made !== null };
}
