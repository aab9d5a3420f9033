/*
 * Shares the PDF of a payslip with another app, using the file on the phone or downloading it
 * first. `savePdf` holds the order of the steps and turns each way of ending into an outcome,
 * while the real ports reach the library, the network and the share sheet. A stored file counts
 * only if it is complete and matches the payslip's file id and, where one is given, its checksum.
 */
import { realReadPorts } from '@/core/feature/readPorts';
import type { SensitiveRead } from '@/core/lock/sensitiveRead';
import { deleteFile, type VaultFile } from '@/core/storage/vaultFiles';
import { downloadEntry } from '@/core/sync/library/downloadEntry';
import { findLibraryFile } from '@/core/sync/library/libraryFiles';
import { payslipPdfEntry } from '@/core/sync/library/libraryManifest';
import { readLibraryBytes } from '@/core/sync/library/libraryReads';
import { shareFile } from '@/ui/files/shareFile';

import type { Payslip } from './payslip';

type Paper = Pick<Payslip, 'id' | 'period' | 'void' | 'pdf_file_id' | 'pdf_sha256'>;

export type SavePdfOutcome = 'hidden' | 'opens_online' | 'cancelled' | 'failed' | 'locked' | 'shared';

export interface SavePdfPorts {
  confirm(): Promise<boolean>;
  isOnline(): boolean;
  hasLocalPdf(payslip: Paper): boolean;
  download(payslip: Paper): Promise<void>;
  read(id: string): SensitiveRead<Uint8Array | null>;
  /** Answers whether it worked. */
  share(name: string, bytes: Uint8Array): Promise<boolean>;
}

/**
 * `payslipVM` uses the same test to decide whether saving is offered at all.
 */
export const savePdfAvailable = (payslip: Paper): boolean => !payslip.void && Boolean(payslip.pdf_file_id);

/** Hands the server's own PDF to another app, after a question. Never rejects. */
export async function savePdf(ports: SavePdfPorts, payslip: Paper): Promise<SavePdfOutcome> {
  if (!savePdfAvailable(payslip)) return 'hidden';
  try {
    // Looked up once, before the question: a local PDF can be shared offline, and its result also
    // decides about the download.
    const isLocal = ports.hasLocalPdf(payslip);
    if (!isLocal && !ports.isOnline()) return 'opens_online';
    // Asked before the download, so a refusal fetches nothing.
    if (!(await ports.confirm())) return 'cancelled';
    if (!isLocal) await ports.download(payslip);
    // The download returns no bytes, so both routes read from the library, and the lock can still
    // refuse at this point.
    const read = ports.read(payslip.id);
    if (!('value' in read)) return 'locked';
    return read.value && (await ports.share(`payslip-${payslip.period}.pdf`, read.value)) ? 'shared' : 'failed';
  } catch {
    return 'failed';
  }
}

const storedPdf = ({ id }: Paper) => findLibraryFile(realReadPorts.owner(), 'payslips', id);

/** A corrected payslip keeps its id, so the file under that id may be the one from before. */
const belongsTo = (file: VaultFile, { pdf_file_id: fileId, pdf_sha256: sha256 }: Paper): boolean =>
  file.server_file_id === fileId && (!sha256 || file.sha256 === sha256.toLowerCase());

export const realSavePdfPorts = (confirm: SavePdfPorts['confirm']): SavePdfPorts => ({
  confirm,
  isOnline: realReadPorts.isOnline,
  hasLocalPdf(payslip) {
    const file = storedPdf(payslip);
    return file?.state === 'complete' && belongsTo(file, payslip);
  },
  async download(payslip) {
    const [old, entry] = [storedPdf(payslip), payslipPdfEntry(payslip, payslip)];
    // Caught in `savePdf`, where it becomes `failed`.
    if (!entry) throw new Error('no_pdf');
    // The superseded file goes first. If the download then fails, no PDF is left under this id,
    // rather than one with the earlier figures.
    if (old && !belongsTo(old, payslip)) deleteFile(old.id);
    await downloadEntry(entry, { userTapped: true });
  },
  read: (id) => readLibraryBytes('payslips', id, { payrollSensitive: true }),
  share: (name, bytes) => shareFile(name, bytes, { mime: 'application/pdf', uti: 'com.adobe.pdf' }),
});
