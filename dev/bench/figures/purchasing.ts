/*
 * Measures what it costs to turn lists the phone already holds into the texts of their first rows:
 * tasks put into groups, and files narrowed by a search. Each is timed on a short and a long list,
 * so a pair shows how the cost grows with the length. Reading the samples and indexing the files
 * happen once, before any clock runs.
 */
import { viewContext } from '@/core/format/viewContext';
import { readLibrary } from '@/features/purchasing/data/file';
import { readTasks } from '@/features/purchasing/data/task';
import { isoFromToday } from '@/features/purchasing/model/dayMath';
import { fileRow, groupFiles, indexFiles } from '@/features/purchasing/model/files';
import { groupTasks, taskRowVM } from '@/features/purchasing/model/tasks';
import { installAreas } from '@/shell/areas';

import { type Figure, median, pair, timeOf } from '../measure';

/** As many as the long list mounts at first. */
const FIRST_ROWS = 14;
/**
 * Runs the work 400 times and drops the first 200 as warm-up; the median is of the other 200.
 */
const medianOf = (work: () => unknown) => median(Array.from({ length: 400 }, () => timeOf(work)).slice(200));

/** From the list that the phone holds to the texts of its first rows. */
export async function figures(): Promise<Figure[]> {
  installAreas();
  const ctx = viewContext(Date.now());
  // The offsets of the due dates run from -5 (n = 0) to 34 (n = 39) and then start over, so the
  // tasks fall both before and after today.
  const task = (n: number) => ({
    id: `t${n}`,
    title: `متابعة رقم ${n}`,
    assignee_name_ar: 'زيد طارق',
    due_date: isoFromToday(ctx.now, (n % 40) - 5),
  });
  const file = (n: number) => ({
    id: `f${n}`,
    file_name: `Invoice ${n}.pdf`,
    document_type: 'invoice',
    po_id: `o${n % 30}`,
    uploaded_at: isoFromToday(ctx.now, -n % 300),
  });
  const opened = [50, 1000].map((length) => {
    const tasks = readTasks(Array.from({ length }, (_, n) => task(n)));
    return medianOf(() =>
      groupTasks(tasks, ctx.now)
        .flatMap((group) => group.tasks)
        .slice(0, FIRST_ROWS)
        .map((row) => taskRowVM(ctx, row)),
    );
  });
  const searched = [200, 2000].map((length) => {
    const index = indexFiles(ctx, readLibrary(Array.from({ length }, (_, n) => file(n))));
    return medianOf(() =>
      groupFiles(index, 'invoice 1', 'all')
        .flatMap((group) => group.files)
        .slice(0, FIRST_ROWS)
        .map((row) => fileRow(ctx, row)),
    );
  });
  return [
    ...pair('ms', ['first rows of 50 tasks', 'first rows of 1,000 tasks'], opened),
    ...pair('ms', ['a search in 200 files', 'a search in 2,000 files'], searched),
  ];
}
