import type { FilePath } from '../files/port';

/** What the app makes to show it or to hand it on: papers, workbooks, downloaded attachments. */
export const PAPERS_FOLDER = 'cache/papers';
/** Copies that other apps read. */
export const SHARED_FOLDER = 'cache/shared';

/** All of these hold personal papers in plain. Every start and every sign-out empty them; the last is the printer's own. */
export const PAPER_FOLDERS: readonly FilePath[] = [PAPERS_FOLDER, SHARED_FOLDER, 'cache/Print'];
