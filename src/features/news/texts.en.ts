/**
 * English words for the same keys.
 */
export const en = {
  // news
  'news.author.tarvo_hr': 'HR',
  'news.cancelled': 'Cancelled',
};

/**
 * Makes these keys known to the typed catalogue.
 */
declare module '@/core/lang/i18n' {
  interface Catalogue {
    news: typeof en;
  }
}
