/*
 * Builds the answer to a read of the team rules, in one of two shapes. sharedView gathers what
 * both shapes hold from the stored rules, the design pool and the brand days, and turns person ids
 * into person views. rulesView adds the history, then splits on the reader: the country manager
 * gets editable settings with the people to choose from, while another reader gets the same rules
 * under managers, without candidates.
 */
import type { State } from '../area';
import { designPoolOf } from '../company/designPool';
import { BRANDS, type Person, personOf } from '../people';
import { brandDaysView } from './brandDays';
import { candidatesOf } from './saveRules';
import { countryManagerOf, rulesOf, standsIn } from './teamRules';
import { personView, personViewOf } from './wire';

function sharedView(state: State) {
  const { short_leave: rows, standin, notices, blocked_days, max_off_per_day } = rulesOf(state);
  const { people, needs_approval, pool_share_pct } = designPoolOf(state);
  // When no standin is stored, deputy stays null and the view's standin is null as well, so
  // personOf is not asked for a person who isn't there.
  const deputy = standin && personOf(state, standin.person_id);
  return {
    teams: rows.map(({ team_label, mode, person_id: id }) => ({
      team_label,
      short_leave: { mode, person: id && personViewOf(state, id) },
    })),
    standin: deputy && { ...standin, person: personView(deputy), active_today: standsIn(state, deputy) },
    notices,
    blocked_days,
    max_off_per_day,
    design: {
      people: people.map(({ employee_id: id, brand_ids }) => ({ person: personViewOf(state, id), brand_ids })),
      needs_approval,
      pool_share_pct,
      brands: BRANDS,
    },
    brand_days_off: brandDaysView(state),
  };
}

/** The answer to every call of the rules. */
export function rulesView(state: State, reader: Person) {
  const manager = countryManagerOf(state);
  const rules = sharedView(state);
  const country_manager = personView(manager);
  const common = {
    standin_for: standsIn(state, reader) ? [{ country_manager, brand_days_off: rules.brand_days_off }] : [],
    history: rulesOf(state).history.map(({ id, area, at, actor }) => ({
      id,
      area,
      at,
      actor: personOf(state, actor).name,
      country_manager: manager.name,
    })),
  };
  // This compares objects, not ids, so the reader must be the very Person object that
  // countryManagerOf returns; a copy with the same id would get the read-only shape.
  if (reader !== manager) return { ...common, can_edit: false, managers: [{ ...rules, country_manager }] };
  const candidates = Object.entries(candidatesOf(state)).map(([name, people]) => [name, people.map(personView)]);
  return { ...common, can_edit: true, settings: { ...rules, candidates: Object.fromEntries(candidates) as object } };
}
