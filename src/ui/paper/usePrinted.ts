import { useEffect, useEffectEvent, useState } from 'react';

import { files } from '@/platform/files/files';
import type { FilePath } from '@/platform/files/port';

import { printPdf, removePdf } from './printPdf';

interface PaperDocument {
  readonly html: string;
  /** Of the PDF file. */
  readonly name: string;
}

interface Printed<Made> {
  readonly made: Made;
  readonly file: FilePath;
  readonly bytes: Uint8Array;
}

/** Prints a paper once; the file goes when its viewer does. `false` when it cannot be made. */
export function usePrinted<Made extends PaperDocument>(build: () => Promise<Made>): Printed<Made> | false | null {
  const [printed, setPrinted] = useState<Printed<Made> | false | null>(null);
  const make = useEffectEvent(build);
  useEffect(() => {
    let open = true;
    let file: FilePath | null = null;
    async function print(): Promise<void> {
      const made = await make();
      if (!open) return;
      file = await printPdf(made.html, made.name);
      if (open) setPrinted({ made, file, bytes: files.read(file) });
      else removePdf(file);
    }
    print().catch(() => open && setPrinted(false));
    return () => {
      open = false;
      removePdf(file);
    };
  }, []);
  return printed;
}
