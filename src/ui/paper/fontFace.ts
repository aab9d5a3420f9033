import type { Language } from '@/core/lang/i18n';

export interface PdfFont {
  readonly family: string;
  readonly weight: 400 | 700;
  /** The TrueType file. */
  readonly base64: string;
}

/** The embedded family first, then what the phone may have. */
export const PDF_FONTS: Readonly<Record<Language, string>> = {
  ar: "'TarvoPlexArabic', 'IBM Plex Sans Arabic', 'Geeza Pro', 'Noto Sans Arabic', sans-serif",
  en: "'TarvoInter', 'Inter', -apple-system, 'Helvetica Neue', Arial, sans-serif",
};

const BASE64 = /^[A-Za-z0-9+/=]+$/;

export const fontFaceCss = (fonts: readonly PdfFont[]): string =>
  fonts
    .filter(({ base64 }) => BASE64.test(base64))
    .map(
      ({ family, weight, base64 }) =>
        `@font-face{font-family:'${family}';font-weight:${weight};font-style:normal;` +
        `src:url(data:font/ttf;base64,${base64}) format('truetype')}`,
    )
    .join('\n');
