import type { Texts } from '@/core/lang/i18n';

/** Texts that the shared components and several areas use. */
export const ar: Texts = {};
