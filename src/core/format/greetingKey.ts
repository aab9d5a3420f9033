import type { TextKey } from '@/core/lang/i18n';

import { baghdadParts, type Instant } from './dates';

/** By the hour in Baghdad. */
export function greetingKey(now: Instant): TextKey {
  const hour = baghdadParts(now)?.hour ?? 0;
  if (hour >= 5 && hour < 12) return 'today.good_morning_name';
  return hour >= 12 && hour < 17 ? 'today.good_afternoon_name' : 'today.good_evening_name';
}
