import { lookUp } from '@/core/feature/lookUp';
import { type JsonRecord, listOf, recordOf, textOf } from '@/core/feature/parse';
import type { KeyAfter, TextKey, Translate } from '@/core/lang/i18n';

// The questions of a client's profile, their answers, and how both are worded.

export const DOCTOR_PROFILE_KEYS = ['doctor_type', 'cooperative', 'sees_reps', 'best_time'] as const;
const PHARMACY_PROFILE_KEYS = ['cooperative', 'buys_from'] as const;
export const PROFILE_KEYS = [...DOCTOR_PROFILE_KEYS, 'buys_from', 'nearest_pharmacy'] as const;
export type ProfileKey = (typeof PROFILE_KEYS)[number];

export const PROFILE_CHOICES: Readonly<Partial<Record<ProfileKey, readonly string[]>>> = {
  doctor_type: ['specialist', 'general', 'resident'],
  cooperative: ['yes', 'sometimes', 'no'],
  sees_reps: ['yes', 'by_appointment', 'no'],
};
export const BEST_TIME_VALUES = ['morning', '14:00', '15:00', '16:00', '17:00', '18:00', '19:00', '20:00'] as const;
export const STAGES = [0, 1, 2, 3, 4, 5] as const;

export const stageKey = (stage: number): TextKey =>
  `clientProfile.stage.${STAGES[Math.min(5, Math.round(stage))] ?? 0}`;

const profileValueKey = (key: string, value: string): TextKey | null =>
  lookUp(PROFILE_CHOICES, key)?.includes(value)
    ? `clientProfile.val.${`${key}.${value}` as KeyAfter<'clientProfile.val.'>}`
    : null;

const showsBestTime = (draft: JsonRecord): boolean => draft['sees_reps'] !== 'no';

export const profileKeysFor = (kind: string, attrs: JsonRecord): readonly ProfileKey[] =>
  kind === 'pharmacy'
    ? PHARMACY_PROFILE_KEYS
    : DOCTOR_PROFILE_KEYS.filter((key) => key !== 'best_time' || showsBestTime(attrs));

export const changedAttrs = (before: JsonRecord, after: JsonRecord): JsonRecord =>
  Object.fromEntries(Object.entries(after).filter(([key, value]) => value !== before[key]));

export function bestTimeLabel(value: string, t: Translate): string {
  if (value === 'morning') return t('clientProfile.bestTime.morning');
  const hour = /^\d\d:00$/.test(value) ? Number(value.slice(0, 2)) : 24;
  if (hour > 23) return value;
  return `${hour % 12 || 12}:00 ${t(hour < 12 ? 'clientProfile.bestTime.am' : 'clientProfile.bestTime.pm')}`;
}

/** Null when there is no answer. */
export function attrText(key: string, value: unknown, t: Translate): string | null {
  if (Array.isArray(value)) return listOf(value, textOf).join('، ') || null;
  const text = typeof value === 'number' ? String(value) : textOf(recordOf(value)['name'] ?? value);
  if (!text) return null;
  const choice = profileValueKey(key, text);
  return choice ? t(choice) : key === 'best_time' ? bestTimeLabel(text, t) : text;
}

/** A value that is cleared has no row. */
export const profileChangeRows = (changes: JsonRecord | null, current: JsonRecord | null, t: Translate) =>
  PROFILE_KEYS.flatMap((key) => {
    const to = attrText(key, changes?.[key], t);
    return to
      ? [{ key, labelKey: `clientProfile.attr.${key}` as const, from: attrText(key, current?.[key], t), to }]
      : [];
  });
