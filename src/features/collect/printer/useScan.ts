/*
 * Runs one printer scan for a screen and gathers the results in state. `found` is null before a
 * scan, after a failed start and after `clear`, and an empty list once a scan begins.
 */
import { useCallback, useEffect, useRef, useState } from 'react';

import { type FoundPrinter, scanPrinters } from './transport';

/** The printers within reach, the nearest first. The scan ends with the screen. */
export function useScan(onError: (error: unknown) => void) {
  const [found, setFound] = useState<readonly FoundPrinter[] | null>(null);
  const [isScanning, setScanning] = useState(false);
  const running = useRef<Promise<() => void> | null>(null);
  // Waits for the start itself, so a stop during start-up still ends the scan. A start that failed
  // has nothing to end.
  const halt = useCallback(async () => (await running.current?.catch(() => null))?.(), []);
  useEffect(() => () => void halt(), [halt]);

  // The first sighting of an id wins, and later signal readings for it are dropped.
  const add = (printer: FoundPrinter) =>
    setFound((all) =>
      all?.some(({ id }) => id === printer.id) ? all : [...(all ?? []), printer].toSorted((a, b) => b.rssi - a.rssi),
    );

  function start(): void {
    setFound([]);
    setScanning(true);
    running.current = scanPrinters(add, () => setScanning(false));
    running.current.catch((error: unknown) => {
      setScanning(false);
      setFound(null);
      onError(error);
    });
  }

  async function stop(): Promise<void> {
    await halt();
    setScanning(false);
  }
  return { found, isScanning, start, stop, clear: () => setFound(null) };
}
