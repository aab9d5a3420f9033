import { i18n, type KeyAfter } from '@/core/lang/i18n';

export type AskWord = KeyAfter<'founders.say_'>;

/** A short text of the assistant, in the language of what it stands in. */
export const askText = (key: AskWord, lang: string, params?: Readonly<Record<string, string>>): string =>
  i18n.getFixedT(lang)(`founders.say_${key}`, { replace: params });
