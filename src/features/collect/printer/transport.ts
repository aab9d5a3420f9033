import { createFifo } from '@/core/async/fifo';
import type { TextKey } from '@/core/lang/i18n';
import { bluetooth } from '@/platform/bluetooth/bluetooth';
import { BluetoothUnready, type Connection, type FoundDevice } from '@/platform/bluetooth/port';

import type { PrinterLink } from './savedPrinter';

export type FoundPrinter = FoundDevice;

class PrinterError extends Error {
  constructor(readonly reason: 'not_found' | 'no_link' | 'broken') {
    super(`printer_${reason}`);
  }
}

/** Every device has these three, and none of them prints. */
const STANDARD_SERVICE = /^(0000)?(1800|1801|180a)(-|$)/i;

export const bleAvailable = (): boolean => bluetooth.isAvailable();
export const scanPrinters = (onFound: (printer: FoundPrinter) => void, onDone: () => void) =>
  bluetooth.scan(onFound, onDone);

export const isSameLink = (a: PrinterLink, b: PrinterLink | null): boolean =>
  a.service === b?.service && a.characteristic === b.characteristic;

async function isNear(id: string): Promise<boolean> {
  let tell: (isSeen: boolean) => void = () => undefined;
  const answer = new Promise<boolean>((resolve) => void (tell = resolve));
  const stop = await bluetooth.scan(
    (device) => device.id === id && tell(true),
    () => tell(false),
  );
  return answer.finally(stop);
}

/** Once its Bluetooth was off, a phone reaches some of the printers that it knows only after a scan has seen them. */
const reach = (id: string): Promise<Connection> =>
  bluetooth.connect(id).catch(async (error: unknown) => {
    if (error instanceof BluetoothUnready || !(await isNear(id).catch(() => false))) throw error;
    return bluetooth.connect(id);
  });

async function connectFor(
  id: string,
  known: PrinterLink | null,
  work?: (connection: Connection, link: PrinterLink) => Promise<void>,
): Promise<PrinterLink> {
  const connection = await reach(id).catch((error: unknown) => {
    throw error instanceof BluetoothUnready ? error : new PrinterError('not_found');
  });
  try {
    const { writables } = connection;
    const link =
      writables.find((each) => isSameLink(each, known)) ??
      writables.find(({ service }) => !STANDARD_SERVICE.test(service));
    if (!link) throw new PrinterError('no_link');
    await work?.(connection, link);
    return link;
  } finally {
    await connection.close();
  }
}

const inTurn = createFifo();
/** One at a time: a second job would share the connection, write into the picture of the first, and end with it. */
const overLink: typeof connectFor = (...job) => inTurn(() => connectFor(...job));

export const discoverLink = (id: string): Promise<PrinterLink> => overLink(id, null);

/** The link is chosen before the first byte. A job that breaks is never sent again: half of it may be on paper. */
export const sendToPrinter = (
  id: string,
  known: PrinterLink | null,
  makeChunks: (maxLen: number) => number[][],
  onProgress: (percent: number) => void,
): Promise<PrinterLink> =>
  overLink(id, known, async (connection, link) => {
    const all = makeChunks(connection.maxWrite);
    for (const [at, chunk] of all.entries()) {
      // oxlint-disable-next-line no-await-in-loop -- a printer takes its bytes in order
      await connection.write(link, chunk).catch(() => Promise.reject(new PrinterError('broken')));
      onProgress(Math.floor(((at + 1) * 100) / all.length));
    }
  });

export const errorKey = (error: unknown): TextKey =>
  error instanceof BluetoothUnready || error instanceof PrinterError
    ? `collect.printer_err_${error.reason}`
    : 'collect.receipt_print_failed';
