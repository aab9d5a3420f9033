import { deadline } from '@/core/async/deadline';
import type { Language } from '@/core/lang/i18n';
import { clock as phoneClock, type Clock } from '@/platform/clock/clock';
import { packaged } from '@/platform/packaged/packaged';
import type { PackagedFile } from '@/platform/packaged/port';

import type { PdfFont } from './fontFace';

type Face = Omit<PdfFont, 'base64'> & { readonly file: PackagedFile };

const FACES: Readonly<Record<Language, readonly Face[]>> = {
  ar: [
    { family: 'TarvoPlexArabic', weight: 400, file: 'arabic-regular.ttf' },
    { family: 'TarvoPlexArabic', weight: 700, file: 'arabic-bold.ttf' },
  ],
  en: [
    { family: 'TarvoInter', weight: 400, file: 'latin-regular.ttf' },
    { family: 'TarvoInter', weight: 700, file: 'latin-bold.ttf' },
  ],
};

const WAIT_MS = 4000;

export function createPdfFonts(readBase64: (file: PackagedFile) => Promise<string>, clock: Pick<Clock, 'after'>) {
  const reads = new Map<Language, Promise<PdfFont[]>>();

  async function read(lang: Language): Promise<PdfFont[]> {
    const found = await Promise.all(
      FACES[lang].map(({ file, ...face }) =>
        readBase64(file).then(
          (base64) => [{ ...face, base64 }],
          () => [],
        ),
      ),
    );
    if (found.some((font) => font.length === 0)) reads.delete(lang); // the next paper tries again
    return found.flat();
  }

  /** The fonts that a paper carries along, read once. Those that cannot be read in time are left out. */
  return function pdfFonts(lang: Language): Promise<readonly PdfFont[]> {
    const pending = reads.get(lang) ?? read(lang);
    reads.set(lang, pending);
    return deadline(pending, WAIT_MS, () => [], clock);
  };
}

export const pdfFonts = createPdfFonts(packaged.base64, phoneClock);
