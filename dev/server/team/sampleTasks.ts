/*
 * Fills a fresh state with sample tasks in the different stages a task can reach: running,
 * overdue, sent back, awaiting review, completed and cancelled. give adds a task through addTask,
 * and report then writes files and a new stage straight onto its first share. These writes go past
 * the checks and notices of the task mutations. Days are shifts from the state's own day, so the
 * stages hold whenever the seed runs.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import type { State } from '../area';
import { storeFile } from '../core/files';
import { samplePdf } from '../core/samplePdf';
import { XLSX } from '../core/workbook';
import { type Person, idOf } from '../people';
import { dayAt, isoAt } from '../sampleTime';
import { type Share, type Task, addTask, manages, openShare } from './taskRecords';

const PROOF = [
  { mime: 'image/jpeg', bytes: readFileSync(path.join(import.meta.dirname, 'shelf.jpg')) },
  { mime: 'application/pdf', bytes: samplePdf('Stock count, Mansour pharmacies') },
  { mime: XLSX, bytes: readFileSync(path.join(import.meta.dirname, 'stock.xlsx')) },
];

export function seedTasks(state: State): void {
  function give(body: string, [from, to]: [number, number], people: number[], by = 1002): Task {
    const days = { starts_on: dayAt(state, from), ends_on: dayAt(state, to) };
    const shares = people.map((no) => openShare(idOf(no)));
    // The task is dated 09:00 on the day before it starts: the pair [0, 4] gives a task created
    // yesterday, starting today and ending in four days.
    return addTask(state, { ...days, body, shares, by: idOf(by), created_at: isoAt(state, from - 1, '09:00') });
  }

  /** The first person of the task has sent so many files. */
  function report(task: Task, count: number, then: Partial<Share>): Task {
    const [share] = task.shares;
    const files = PROOF.slice(0, count).map(({ mime, bytes }, at) => {
      const id = `f-${task.id}-${at}`;
      // The reader test runs when somebody asks for the file, so it follows later changes in who
      // stands above the giver.
      const readers = (person: Person) => person.id === share?.employee || manages(state, person, task);
      storeFile(state, { id, mime, bytes, readers });
      return { file_id: id, mime };
    });
    Object.assign(share ?? {}, { files, ...then });
    return task;
  }

  give('وزّعي بروشورات كارديفا الجديدة على عيادات الحارثية', [0, 4], [1003]);
  report(give('صوّري رف غاستيرا بصيدلية الشفاء', [-3, 2], [1003]), 1, {
    reject_note: 'الصورة مو واضحة، صوّري الرف كامل',
  });
  report(give('حدّثي أرقام أطباء القلب بقائمتك', [-8, -3], [1003]), 0, { warned: true });
  report(give('قدّمي تقرير مؤتمر القلب', [-12, -9], [1003]), 2, {
    status: 'completed',
    done_at: isoAt(state, -7, '16:20'),
    completed_at: isoAt(state, -6, '09:10'),
  });
  // It ended 42 days ago, longer than a calendar month, so its month is closed whatever today's
  // date is.
  give('اجمعي آراء الأطباء بعلبة كارديفا الجديدة', [-48, -42], [1003]);
  report(give('جرد غاستيرا وكارديفا بصيدليات المنصور', [-2, 3], [1007, 1003, 1061]), 3, {
    status: 'done',
    done_at: isoAt(state, -1, '15:40'),
    done_note: 'كمّلت 12 صيدلية، والتفاصيل بالجدول',
  });
  // The share keeps one file, so this matches a cancelled task that the remove mutation would have
  // kept.
  report(give('رتّب ستاند العرض بصيدلية النور', [-6, -4], [1007]), 1, {}).status = 'cancelled';
  give('حضّر خطة فريق الكرخ للشهر الجاي', [-1, 6], [1002], 1001);
}
