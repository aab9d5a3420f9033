import { currentLanguage, i18n, type Language } from '@/core/lang/i18n';

export type Translate = (key: string, options?: Record<string, unknown>) => string;

/** All that a view-model needs to know about its surroundings to write texts. */
export interface ViewContext {
  readonly t: Translate;
  readonly lang: Language;
  /** Milliseconds since 1970. */
  readonly now: number;
  /** Whether a key, or its plural form, has a text. */
  readonly has: (key: string) => boolean;
}

/** The context of one moment. A screen makes it anew when its clock or the language changes. */
export function viewContext(now: number, lang: Language = currentLanguage()): ViewContext {
  const exists = (key: string) => i18n.exists(key, { lng: lang });
  return { t: i18n.getFixedT(lang), lang, now, has: (key) => exists(key) || exists(`${key}_other`) };
}

/** A translation, or null where there is none: the element is then left out. */
export const tx = (ctx: ViewContext, key: string, options?: Record<string, unknown>): string | null =>
  ctx.has(key) ? ctx.t(key, options) : null;
