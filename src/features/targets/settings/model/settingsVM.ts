/*
 * Builds the page of team settings as a list of sections, ready to be drawn. teamSettingsVM makes
 * a section for the switch, one for the target mode and, under v2, those for achievement mode and
 * source. They all go through sectionOf, which adds the exceptions, the label for adding a person
 * and the title between ranks and exceptions. The target section comes first in the work because
 * the achievement section has to speak of the same brand. A section whose setting or brand is not
 * there is null and falls out at the end.
 */
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import { V2_COPY } from '@/features/sales/targetsV2';

import type { TargetChip } from '../../kit/TargetPill';
import { brandOf, hasTarget, targetFor } from '../data/change';
import {
  type Exception,
  MODE_LEVELS,
  type SettingsTeam,
  SWITCH_KEYS,
  SWITCH_LEVELS,
  type TeamSettings,
} from '../data/teamSettings';
import { personVM, pickable, type SettingOf, type SettingsPersonView } from './people';
import { LEVELS, pillOf, SWITCHES, switchWord, WORDS } from './words';

export interface RoleRow {
  readonly level: string;
  readonly label: string;
  /** A yes or no is switched in the row itself; anything else is chosen in a sheet. */
  readonly on: boolean | null;
  /**
   * Null in the rows of a switch, where on is set; rows of modes have it the other way round.
   */
  readonly pill: TargetChip | null;
  /** Why this one cannot be changed. */
  readonly fixed: string | null;
}

export interface SettingsSectionView extends SettingOf {
  readonly title: string;
  readonly brands: readonly { readonly key: string; readonly label: string; readonly selected: boolean }[];
  readonly roles: readonly RoleRow[];
  /**
   * Null where there are no rows of ranks to set the exceptions apart from, or nothing to put
   * under the title.
   */
  readonly exceptionsTitle: string | null;
  readonly exceptions: readonly (SettingsPersonView & { readonly pill: TargetChip })[];
  readonly add: string | null;
  readonly note: string;
  readonly readOnly: boolean;
}

export interface SettingsOptions {
  readonly brandId: string | null;
  readonly readOnly: boolean;
  /** The second scheme of targets, which also says whose sales count. */
  readonly v2: boolean;
}

/**
 * Title and note are demanded; a section without ranks or brands leaves those out and gets empty
 * lists from sectionOf.
 */
type Parts = Pick<SettingsSectionView, 'title' | 'note'> & Partial<Pick<SettingsSectionView, 'roles' | 'brands'>>;

/** All three kinds of settings are a rule for each rank, and those for whom another holds. */
function sectionOf<Value>(
  ctx: ViewContext,
  team: SettingsTeam,
  settings: TeamSettings,
  { readOnly, v2 }: SettingsOptions,
  of: SettingOf,
  people: readonly Exception<Value>[],
  pill: (value: Value) => TargetChip,
  parts: Parts,
): SettingsSectionView {
  // An exception for somebody who has left the team, or has no name, gets no row, so there can be
  // fewer rows than people in the setting.
  const exceptions = people.flatMap(({ employee_id: id, value }) => {
    const person = personVM(ctx, team, id);
    return person ? { ...person, pill: pill(value) } : [];
  });
  // Offered just while there is somebody left to pick, so that the picker does not open on an
  // empty list.
  const add = !readOnly && pickable(team, settings, of, v2).length > 0 ? ctx.t('team_settings.add_person') : null;
  const hasCard = exceptions.length > 0 || add !== null;
  // Asks whether roles were passed, not whether there are any: an empty list still gets the title,
  // while the source section, which passes none, does not.
  const exceptionsTitle = hasCard && parts.roles ? ctx.t('team_settings.exceptions') : null;
  // The empty lists must stand before parts, which would otherwise be overwritten by them.
  return { ...of, brands: [], roles: [], ...parts, exceptionsTitle, exceptions, add, readOnly };
}

/** The ranks that somebody in the team has with this brand. */
function heldLevels({ candidates }: SettingsTeam, brandId: string) {
  // Goes by the target entries, also for the achievement section. People with a null or unknown
  // rank count for nothing, and the result has the order of MODE_LEVELS: a rep and a supervisor
  // give supervisor, then rep.
  const held = new Set(candidates.filter((each) => each.target_modes?.[brandId]).map(({ level }) => level));
  return MODE_LEVELS.filter((level) => held.has(level));
}

function targetModeVM(ctx: ViewContext, team: SettingsTeam, settings: TeamSettings, options: SettingsOptions) {
  const brand = brandOf(settings.target_mode, options.brandId);
  if (!brand) return null;
  const { brand_id: brandId } = brand;
  // One brand alone leaves nothing to choose, so the list stays empty below two.
  const brands = settings.target_mode?.brands ?? [];
  return sectionOf(
    ctx,
    team,
    settings,
    options,
    { key: 'target_mode', brandId },
    brand.people,
    (mode) => pillOf(ctx, WORDS.target_mode[mode]),
    {
      title: ctx.t('team_settings.target_mode_title'),
      note: ctx.t('team_settings.mode_applies_note'),
      brands:
        brands.length > 1
          ? brands.map(({ brand_id: key, name }) => ({ key, label: pick(name, ctx.lang), selected: key === brandId }))
          : [],
      roles: heldLevels(team, brandId).map((level) => {
        // Under v2 a rep's row shows 'individual' whatever the server's rule says, with a note on
        // why it cannot be changed.
        const isFixed = options.v2 && level === 'rep';
        const mode = isFixed ? 'individual' : (brand.roles[level]?.value ?? 'none');
        return {
          level,
          label: ctx.t(LEVELS[level]),
          on: null,
          pill: pillOf(ctx, WORDS.target_mode[mode]),
          fixed: isFixed ? ctx.t(V2_COPY.repAlwaysOwnNote) : null,
        };
      }),
    },
  );
}

/** Of the brand that the targets are shown for, and only for those who have one. */
function achievementVM(ctx: ViewContext, team: SettingsTeam, settings: TeamSettings, options: SettingsOptions) {
  const brand = brandOf(settings.achievement_mode, options.brandId);
  // The id is compared once more, so that no section appears for another brand than the one asked
  // for. With a null brandId the brand that brandOf found is taken.
  if (!brand || (options.brandId !== null && brand.brand_id !== options.brandId)) return null;
  const { brand_id: brandId } = brand;
  // The target rules of the same brand decide which ranks appear: one whose mode gives it no
  // target has no achievement to set. Exceptions are held back in the same way, person by person,
  // through targetFor.
  const rules = settings.target_mode?.brands.find(({ brand_id }) => brand_id === brandId)?.roles;
  return sectionOf(
    ctx,
    team,
    settings,
    options,
    { key: 'achievement_mode', brandId },
    brand.people.filter(({ employee_id: id }) => hasTarget(targetFor(team, settings, brandId, id))),
    (mode) => pillOf(ctx, WORDS.achievement_mode[mode]),
    {
      title: ctx.t(V2_COPY.achievementTitle),
      note: ctx.t(V2_COPY.achievementNote),
      roles: heldLevels(team, brandId)
        .filter((level) => hasTarget(rules?.[level]?.value))
        .map((level) => ({
          level,
          label: ctx.t(LEVELS[level]),
          on: null,
          pill: pillOf(ctx, WORDS.achievement_mode[brand.roles[level]?.value ?? 'own']),
          fixed: null,
        })),
    },
  );
}

function sourceVM(ctx: ViewContext, team: SettingsTeam, settings: TeamSettings, options: SettingsOptions) {
  // Null leaves out the section. Otherwise it consists of exceptions alone, since this setting has
  // no rule by rank.
  const { achievement_source: sources } = settings;
  if (!sources) return null;
  return sectionOf(
    ctx,
    team,
    settings,
    options,
    { key: 'achievement_source', brandId: null },
    sources.people,
    (source) => pillOf(ctx, WORDS.achievement_source[source]),
    { title: ctx.t(V2_COPY.sourceTitle), note: ctx.t(V2_COPY.sourceNote) },
  );
}

/** The page, section by section. */
export function teamSettingsVM(
  ctx: ViewContext,
  team: SettingsTeam,
  settings: TeamSettings,
  options: SettingsOptions,
): readonly SettingsSectionView[] {
  const targetMode = targetModeVM(ctx, team, settings, options);
  // Carries over the brand that the target section settled on. If none was chosen and that section
  // shows brand a, the achievement section must show a too, or nothing.
  const shown = { ...options, brandId: targetMode?.brandId ?? options.brandId };
  const switches = SWITCH_KEYS.map((key) =>
    sectionOf(
      ctx,
      team,
      settings,
      options,
      { key, brandId: null },
      settings[key].people,
      (on) => pillOf(ctx, switchWord(on)),
      {
        title: ctx.t(SWITCHES[key].title),
        note: ctx.t(SWITCHES[key].note),
        roles: SWITCH_LEVELS.map((level) => ({
          level,
          label: ctx.t(LEVELS[level]),
          on: settings[key].roles[level] ?? false,
          pill: null,
          fixed: null,
        })),
      },
    ),
  );
  // This is the order on the page: the switch first, then the modes, then the source.
  return [
    ...switches,
    targetMode,
    options.v2 ? achievementVM(ctx, team, settings, shown) : null,
    options.v2 ? sourceVM(ctx, team, settings, options) : null,
  ].filter((section) => section !== null);
}
