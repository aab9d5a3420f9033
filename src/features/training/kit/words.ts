/*
 * Turns the raw values of training into texts in the reader's language, and percentages into tones
 * and bar lengths. The functions keep no state: those that word something take the view context
 * first, which brings the language, the translations and the current time. Most answer null when
 * there is nothing sensible to say, and the view-models rely on that to leave out a line, a pill
 * or a whole row.
 */
import { isolateRuns } from '@/core/format/bidi';
import { baghdadDay, dayDiff } from '@/core/format/days';
import { counted, num } from '@/core/format/figures';
import { type BilingualName, pick, run } from '@/core/format/names';
import { serverText, type ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { ExploreTag } from '../data/courses';

type Words = BilingualName | null | undefined;

/** A title, a prompt or an option. Empty when there is none. */
export const text = (ctx: ViewContext, words: Words): string => isolateRuns(pick(words, ctx.lang), ctx.lang);
/** A name to set into a sentence. */
export const runOf = (ctx: ViewContext, words: Words): string => run(words, ctx.lang);

type Count = number | null | undefined;
/**
 * Rounds before counting, so the wording is chosen for the whole number that is shown: 4.6 is
 * counted as 5. Anything but a number goes on as null.
 */
const wholeCount = (key: TextKey) => (ctx: ViewContext, n: Count) =>
  counted(ctx, key, typeof n === 'number' ? Math.round(n) : null);

/**
 * Zero is still worded, but a negative or NaN duration gives null, a check that `xp` does not
 * make.
 */
export const minutes = (ctx: ViewContext, n: Count): string | null =>
  typeof n === 'number' && n >= 0 ? wholeCount('training.n_min')(ctx, n) : null;
export const xp = wholeCount('training.n_xp');

export const today = (ctx: ViewContext): string => baghdadDay(ctx.now);
/** Below zero once it is past. */
export const daysUntil = (ctx: ViewContext, day: string): number => dayDiff(today(ctx), day.slice(0, 10));

/** Null for a level that has no name yet: a bare number says nothing. */
export function levelLabel(ctx: ViewContext, n: Count): string | null {
  // The key is put together at run time, so level 3 looks for `training.level_3`; a missing text
  // leads to null below.
  const name = typeof n === 'number' && serverText(ctx, `training.level_${n}`);
  return name ? ctx.t('training.level', { n: num(ctx, n), name }) : null;
}

/**
 * The order here is the order in which the home screen lists the badges, and each code is also the
 * end of its text key.
 */
export const BADGE_CODES = ['streak_7', 'flawless', 'first_certificate', 'objection_pro', 'course_5'] as const;
export type BadgeCode = (typeof BADGE_CODES)[number];
export const badgeName = (ctx: ViewContext, code: string): string | null =>
  (BADGE_CODES as readonly string[]).includes(code) ? serverText(ctx, `training.badge_${code}`) : null;

/**
 * The record must cover each `ExploreTag`, so a new tag does not compile until it has both texts.
 */
export const AREA_KEYS: Readonly<Record<ExploreTag, { readonly title: TextKey; readonly meta: TextKey }>> = {
  onboarding: { title: 'training.area_onboarding', meta: 'training.area_onboarding_meta' },
  brand: { title: 'training.area_products', meta: 'training.area_products_meta' },
  selling_skills: { title: 'training.area_selling', meta: 'training.area_selling_meta' },
  marketing: { title: 'training.area_marketing', meta: 'training.area_marketing_meta' },
};

/** Who assigned a course. */
export function fromLabel(
  ctx: ViewContext,
  from: { readonly kind: string | null; readonly name: Words } | null,
): string | null {
  if (!from) return null;
  const name = runOf(ctx, from.name);
  // A manager without a usable name still gets a sentence, the one that names nobody. Any kind
  // other than manager or marketing, null included, reads as HR.
  if (from.kind === 'manager') {
    return name ? ctx.t('training.from_manager_name', { name }) : ctx.t('training.from_manager');
  }
  return ctx.t(from.kind === 'marketing' ? 'training.from_marketing' : 'training.from_hr');
}

export type ScoreTone = 'good' | 'mid' | 'low';
/**
 * Both limits belong to the better tone and nothing is rounded first: 80 is good, 79.6 and 65 are
 * mid, 64.9 is low.
 */
export function scoreTone(percent: number): ScoreTone {
  if (percent >= 80) return 'good';
  return percent >= 65 ? 'mid' : 'low';
}

/** The assigner's note; null when it is empty. */
export const noteText = (ctx: ViewContext, note: string | null): string | null =>
  isolateRuns(note?.trim() ?? '', ctx.lang) || null;

/** 0 to 1, for a bar. */
export const fillOf = (percent: Count): number | null =>
  typeof percent === 'number' && Number.isFinite(percent) ? Math.max(0, Math.min(1, percent / 100)) : null;
