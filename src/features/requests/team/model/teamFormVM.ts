/*
 * Turns the team request's data into what the form shows, in the language of the view: error
 * texts, choices for kind and month, and lines about a person. The functions keep no state and
 * work only from their arguments. Null stands for a text that is not there, and a choice without a
 * label is left out.
 */
import { isolate } from '@/core/format/bidi';
import { monthYear } from '@/core/format/figures';
import { joined } from '@/core/format/joined';
import { pick, run } from '@/core/format/names';
import { tx, type ViewContext } from '@/core/format/viewContext';

import type { ErrorsView } from '../../data/formErrors';
import type { TeamFieldError, TeamPerson } from '../data/teamRequest';
import { OCCASION_MAX, REASON_MAX, TEAM_KINDS, type TeamKind } from '../limits';

/**
 * A field that is not listed here gets the text about amounts when it is out of range.
 */
const RANGES: Readonly<
  Partial<Record<TeamFieldError['field'], 'team_request.err_month_range' | 'team_request.err_day_range'>>
> = {
  start_month: 'team_request.err_month_range',
  last_day: 'team_request.err_day_range',
};

function errorText(ctx: ViewContext, { field, code }: TeamFieldError): string | null {
  switch (code) {
    case 'required':
      return tx(ctx, 'services.error_required');
    case 'too_long':
      // The new title uses the occasion's limit too. That holds while both are 200; if they part,
      // the title needs a case of its own.
      return tx(ctx, 'services.error_too_long', { max: field === 'reason' ? REASON_MAX : OCCASION_MAX });
    case 'not_in_team':
    case 'duplicate_open':
      return tx(ctx, `team_request.err_${code}`);
    case 'out_of_range':
      return tx(ctx, RANGES[field] ?? 'team_request.err_amount_range');
    // Takes "invalid", and whatever other code a server answer may carry.
    default:
      return tx(ctx, 'services.error_invalid');
  }
}

/** The first text of each field, and how many fields have one. */
export function teamErrorsVM(ctx: ViewContext, errors: readonly TeamFieldError[]): ErrorsView {
  const byField: Record<string, string> = {};
  for (const error of errors) {
    // An error that has no text does not take the place of a later one for the same field.
    const text = byField[error.field] ? null : errorText(ctx, error);
    if (text) byField[error.field] = text;
  }
  const count = Object.keys(byField).length;
  return { byField, banner: count > 0 ? tx(ctx, 'services.cant_send_yet_check_fields', { count }) : null };
}

export const kindChips = (ctx: ViewContext, selected: TeamKind | null) =>
  TEAM_KINDS.flatMap((value) => {
    const label = tx(ctx, `team_request.kind_${value}`);
    return label ? [{ value, label, selected: value === selected }] : [];
  });

export const monthOptions = (ctx: ViewContext, months: readonly string[], selected: string | null) =>
  months.flatMap((key) => {
    const label = monthYear(ctx, key);
    return label ? [{ key, label, count: null, selected: key === selected }] : [];
  });

/**
 * An empty name becomes null as well, so the caller has one case to handle.
 */
export const personName = ({ lang }: ViewContext, person: TeamPerson | null): string | null =>
  pick(person?.name, lang) || null;

/** Who will read what is written about somebody. */
export function privacyLine(ctx: ViewContext, person: TeamPerson | null): string | null {
  // Without a person, or without a usable name, the general sentence is shown.
  const name = run(person?.name, ctx.lang);
  return name ? tx(ctx, 'team_request.privacy', { name }) : tx(ctx, 'team_request.privacy_generic');
}

/**
 * The team label is free text in either script; isolating it keeps its direction from reordering
 * what stands beside it.
 */
export const personMeta = ({ lang }: ViewContext, { jobTitle, teamLabel }: TeamPerson): string | null =>
  joined(run(jobTitle, lang), teamLabel && isolate(teamLabel));

/** Plain words, as they are written: a list of one team is short. */
export function searchPeople(people: readonly TeamPerson[], query: string): readonly TeamPerson[] {
  // An empty query keeps everyone, since every text contains the empty one. A missing job title or
  // team simply does not match.
  const wanted = query.trim().toLowerCase();
  return people.filter(({ name, jobTitle, teamLabel }) =>
    [name.ar, name.en, jobTitle?.ar, jobTitle?.en, teamLabel].some((text) => text?.toLowerCase().includes(wanted)),
  );
}
