/*
 * Supplies an empty table of Arabic texts for this feature.
 */
import type { Texts } from '@/core/lang/i18n';

export const ar: Texts = {};
