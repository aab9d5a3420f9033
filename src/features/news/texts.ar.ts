/*
 * Arabic words that the news lines need from the start.
 */
import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {
  // news
  'news.author.tarvo_hr': 'الموارد البشرية',
  'news.cancelled': 'انلغى',
};
