import { isolate, isolateRuns, isolateText, textDirection } from '@/core/format/bidi';
import type { ViewContext } from '@/core/format/viewContext';
import { detectScript } from '@/ui/text/fonts';

import type { Platform } from '../data/platforms';

// For showing only: what is sent, counted or copied stays as it was typed.

const PLATFORM_NAME = { facebook: 'Facebook', instagram: 'Instagram' } as const;
const TAG_OR_HANDLE = /[#@][^\s#@]+/g;

/** A sentence of the other language runs its own way as a whole: its full stop is outside its words. */
function lineText(line: string, lang: string): string {
  const isForeign = lang === 'ar' ? detectScript(line) === 'latin' : textDirection(line) === 'rtl';
  return isForeign ? isolateText(line) : isolateRuns(line, lang);
}

// an isolate ends with its line
export const dataText = (ctx: ViewContext, value: string | null | undefined): string =>
  value?.replace(/[^\n]+/g, (line) => lineText(line, ctx.lang)) ?? '';

export const platformName = (ctx: ViewContext, platform: Platform): string =>
  ctx.lang === 'ar' ? isolate(PLATFORM_NAME[platform]) : PLATFORM_NAME[platform];

export const platformMarks = (ctx: ViewContext, platforms: readonly Platform[]) =>
  platforms.map((platform) => ({ platform, label: platformName(ctx, platform) }));

/** The sign of a hashtag or a handle stays with its word, in either direction. */
export const captionText = (ctx: ViewContext, caption: string | null): string =>
  dataText(ctx, caption?.replace(TAG_OR_HANDLE, isolate));

export const handleRun = (handle: string): string => isolate(`@${handle.replace(/^@+/, '')}`);
export const hashtagRun = (tag: string): string => isolate(`#${tag.replace(/^#+/, '')}`);

export const secureLink = (url: string | null): string | null => (url?.startsWith('https://') ? url : null);
