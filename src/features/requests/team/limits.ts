// What the phone and the stand-in server both check. It imports nothing.

export const TEAM_KINDS = ['gift', 'promotion', 'raise', 'deduction', 'termination', 'other'] as const;
export type TeamKind = (typeof TEAM_KINDS)[number];

/** Beside the person, the kind and the reason, which every request has; in the order in which they are sent. */
export const TEAM_KIND_FIELDS = {
  gift: ['occasion', 'amount_iqd'],
  promotion: ['new_title', 'new_salary_iqd', 'start_month'],
  raise: ['new_salary_iqd', 'start_month'],
  deduction: ['amount_iqd', 'start_month'],
  termination: ['last_day'],
  other: [],
} as const satisfies Readonly<Record<TeamKind, readonly string[]>>;
export type KindField = (typeof TEAM_KIND_FIELDS)[TeamKind][number];

/** Of texts, in letters. */
export const REASON_MAX = 2000;
export const OCCASION_MAX = 200;
export const TITLE_MAX = 200;
/** In dinars. */
export const AMOUNT_MAX = 1_000_000_000;
/** From today. */
export const LAST_DAY = { back: 31, ahead: 366 } as const;
/** From this month. */
export const START_MONTH = { back: 1, ahead: 12 } as const;
