import { useLanguage } from '@/core/lang/useT';

export type Say = (ar: string, en: string) => string;
const arabic: Say = (ar) => ar;
const english: Say = (_ar, en) => en;

/** Sample words of the kit page, given in both languages where they stand. */
export const useSay = (): Say => (useLanguage() === 'en' ? english : arabic);
