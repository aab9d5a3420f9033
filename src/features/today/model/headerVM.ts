/*
 * Builds the date line, the greeting and the avatar data for the head of the Today screen.
 * `headerVM` passes the context's `now` to both the date and the greeting, so the two speak of the
 * same moment. Name, initials and tone come from the person and the role variant.
 */
import type { TodayVariant } from '@/core/feature/todayVariant';
import { isolate } from '@/core/format/bidi';
import { baghdadParts } from '@/core/format/dates';
import { monthName, weekdayName } from '@/core/format/days';
import { greetingKey } from '@/core/format/greetingKey';
import { firstName, initials } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { Translate } from '@/core/lang/i18n';
import type { AvatarTone } from '@/ui/people/TodayAvatar';
import type { TodayHeaderModel } from '@/ui/people/TodayHeader';

import type { TodayEmployee } from './todayData';

/**
 * If `baghdadParts` gives nothing, weekday 0 and month 1 still let the two name lookups run, while
 * `day` stays undefined.
 */
function headerDate(t: Translate, now: number): string {
  const { weekday = 0, day, month = 1 } = baghdadParts(now) ?? {};
  return t('today.date_weekday_day_month', { weekday: weekdayName(t, weekday), day, month: monthName(t, month) });
}

const TONES: Partial<Record<TodayVariant, AvatarTone>> = {
  hr: 'red',
  manager: 'stone',
  country_manager: 'stone',
  team_leader: 'stone',
};
/**
 * `TONES` is partial, so a variant without an entry, such as a new one, gets 'trust'.
 */
const avatarTone = (variant: TodayVariant): AvatarTone => TONES[variant] ?? 'trust';

/**
 * Only the name is required, so a header can be built before the id or the photo is known.
 */
type Person = Pick<TodayEmployee, 'name'> & Partial<TodayEmployee>;

/** `welcome`: the employee's first day here. */
export function headerVM(
  { t, lang, now }: ViewContext,
  { name, employee_id: id, photo_url: url, photo_v: version }: Person,
  variant: TodayVariant,
  { welcome = false }: { readonly welcome?: boolean } = {},
): TodayHeaderModel {
  const first = firstName(name, lang);
  const key = welcome ? 'login.welcome_name' : greetingKey(now);
  return {
    date: headerDate(t, now),
    // a new phone learns the name with its first bootstrap
    greeting: first ? t(key, { name: isolate(first) }) : t('today.hello'),
    initials: initials(name, lang),
    photoId: id ?? null,
    photoV: version,
    photoUrl: url ?? null,
    tone: avatarTone(variant),
  };
}
