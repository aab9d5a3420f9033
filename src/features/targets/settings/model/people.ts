/*
 * Turns the people of a team into rows to show, and works out who can still be picked as an
 * exception to a setting. pickable takes the candidates, leaves out those who are exceptions
 * already and tests the rest by the rule of the setting at hand. pickerVM narrows that list by the
 * search text and makes its rows with viewOf, which personVM also uses for a single person.
 */
import { isolate } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { initials, pick } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
import type { ViewContext } from '@/core/format/viewContext';
import { type PersonPhotoRef, personPhoto } from '@/ui/people/photoSources';

import { brandOf, hasTarget, type SettingKey, targetFor } from '../data/change';
import {
  type Exception,
  type SettingsCandidate,
  type SettingsTeam,
  SWITCH_LEVELS,
  type TeamSettings,
} from '../data/teamSettings';

export interface SettingsPersonView {
  readonly id: string;
  readonly initials: string;
  readonly photo: PersonPhotoRef | null;
  readonly title: string;
  readonly meta: string | null;
}

function viewOf({ lang }: ViewContext, candidate: SettingsCandidate): SettingsPersonView | null {
  const { employee_id: id, name, title, team_name: team, photo_v: version } = candidate;
  if (!name) return null;
  return {
    id,
    initials: initials(name, lang),
    photo: personPhoto(id, version),
    title: pick(name, lang),
    meta: joined(pick(title, lang), pick(team, lang)),
  };
}

/** Null for somebody who is no longer in the team, or has no name. */
export function personVM(ctx: ViewContext, { candidates }: SettingsTeam, id: string): SettingsPersonView | null {
  const candidate = candidates.find(({ employee_id }) => employee_id === id);
  return candidate ? viewOf(ctx, candidate) : null;
}

/** What a change concerns: a setting, of one brand where it has brands. */
export interface SettingOf {
  readonly key: SettingKey;
  /**
   * Null for settings without brands.
   */
  readonly brandId: string | null;
}

function exceptionsIn(settings: TeamSettings, { key, brandId }: SettingOf): readonly Exception<unknown>[] {
  switch (key) {
    case 'target_mode':
    case 'achievement_mode':
      return brandOf<unknown>(settings[key], brandId)?.people ?? [];
    default:
      // Switches and the achievement source hold their people directly and not by brand; the
      // source may be null as a whole.
      return settings[key]?.people ?? [];
  }
}

/** Who may become an exception, in the server's order. */
export function pickable(team: SettingsTeam, settings: TeamSettings, of: SettingOf, v2: boolean) {
  const { key, brandId } = of;
  // Taken out below, so that nobody is offered a second exception to the same setting.
  const known = new Set(exceptionsIn(settings, of).map(({ employee_id }) => employee_id));
  const brand = key === 'target_mode' || key === 'achievement_mode' ? brandOf<unknown>(settings[key], brandId) : null;
  const shown = brand?.brand_id ?? '';
  function mayHave(person: SettingsCandidate): boolean {
    const { level, target_modes: targets, achievement_modes: achievement } = person;
    switch (key) {
      case 'target_mode':
        // Needs an entry for this brand, as one that is missing does not concern the person. Under
        // v2 a rep's mode is fixed, so a rep is never offered.
        return Boolean(targets?.[shown]) && !(v2 && level === 'rep');
      case 'achievement_mode':
        // The person's target entry counts where there is no achievement entry for the brand, but
        // either way there must be a target to achieve.
        return (
          Boolean(achievement?.[shown] ?? targets?.[shown]) &&
          hasTarget(targetFor(team, settings, shown, person.employee_id))
        );
      case 'achievement_source':
        return person.achievement_source !== null;
      default:
        // A person without a rank is let through, while a rep is not, since switches have no rule
        // for reps.
        return level === null || SWITCH_LEVELS.some((each) => each === level);
    }
  }
  // filter keeps the order of the candidates, and nobody without a name is offered, as viewOf
  // could make no row of them.
  return team.candidates.filter((person) => person.name && !known.has(person.employee_id) && mayHave(person));
}

export function pickerVM(
  ctx: ViewContext,
  team: SettingsTeam,
  settings: TeamSettings,
  { query, v2, ...of }: SettingOf & { readonly query: string; readonly v2: boolean },
) {
  // Searches the Arabic and the English name together, so a person is found by either one,
  // whichever language is shown.
  const rows = pickable(team, settings, of, v2)
    .filter(({ name }) => searchIncludes(`${name?.ar} ${name?.en}`, query))
    .flatMap((candidate) => viewOf(ctx, candidate) ?? []);
  // Spaces alone are no search: an empty list then comes without the line that nobody was found.
  const wanted = query.trim();
  return {
    title: ctx.t('team_settings.add_person'),
    search: ctx.t('team_settings.search'),
    rows,
    noMatch: rows.length === 0 && wanted ? ctx.t('card.no_one_called_query', { query: isolate(wanted) }) : null,
  };
}
