import { files } from '@/platform/files/files';
import type { ShareOptions } from '@/platform/share/port';
import { sharing } from '@/platform/share/sharing';
import { paperFile } from '@/ui/paper/paperFile';
import { XLSX_MIME, XLSX_UTI } from '@/ui/paper/shareExcel';

import type { WorkbookEnding } from './loadFile';

const WORKBOOKS: Readonly<Record<WorkbookEnding, ShareOptions>> = {
  xlsx: { mime: XLSX_MIME, uti: XLSX_UTI },
  xls: { mime: 'application/vnd.ms-excel', uti: 'com.microsoft.excel.xls' },
};

/** Writes the bytes under a name and offers them to other apps. False when there is no way to, or it fails. */
export async function shareFile(name: string, bytes: Uint8Array, options: ShareOptions): Promise<boolean> {
  try {
    const file = paperFile(name);
    files.write(file, bytes);
    if (!(await sharing.isAvailable())) return false;
    await sharing.share(file, options);
    return true;
  } catch {
    return false;
  }
}

/** Hands a workbook to an app that can show it. */
export const openExcel = (bytes: Uint8Array, ext: WorkbookEnding, id: string): Promise<boolean> =>
  shareFile(`task-file-${id}.${ext}`, bytes, WORKBOOKS[ext]);
