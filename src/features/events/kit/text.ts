import { isolate } from '@/core/format/bidi';
import { type BilingualName, pick } from '@/core/format/names';

/** Somebody's words, isolated; null when there are none. */
export const text = (value: string | null | undefined): string | null => (value?.trim() ? isolate(value.trim()) : null);

export const biText = (words: BilingualName | null | undefined, lang: string): string | null => text(pick(words, lang));
