import { useTranslation } from 'react-i18next';

/** Sample words of the kit page, given in both languages where they stand. */
export function useSay(): (ar: string, en: string) => string {
  const { language } = useTranslation().i18n;
  return (ar, en) => (language === 'en' ? en : ar);
}
