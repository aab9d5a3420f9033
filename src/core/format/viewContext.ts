import { currentLanguage, i18n, type Language, type TextKey, type Translate } from '@/core/lang/i18n';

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

/** For a text that names a date beside a figure: the moment of the answer in place of the phone's. */
export const ctxOf = (ctx: ViewContext, receivedAt: string | null): ViewContext =>
  receivedAt ? { ...ctx, now: Date.parse(receivedAt) } : ctx;

/** A translation, or null where a table of keys had none: the element is then left out. */
export const tx = (
  ctx: ViewContext,
  key: TextKey | null | undefined,
  options?: Record<string, unknown>,
): string | null => (key && ctx.has(key) ? ctx.t(key, options) : null);

/** The one way to a key that holds a word of the server, which may be one that this build has never heard: then null. */
export const serverText = (ctx: ViewContext, key: string, options?: Record<string, unknown>): string | null =>
  tx(ctx, key as TextKey, options);
