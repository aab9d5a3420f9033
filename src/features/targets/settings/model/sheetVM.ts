/*
 * Describes the sheet in which one rule is chosen, and turns the choice into a change to send. A
 * SettingPlace says which rule is meant, choiceOf reads what holds there, and sheetVM lists the
 * options from contentOf with the given choice marked. changeOf goes the other way, from a choice
 * to a SettingChange, and asks choiceOf first whether there is anything to change. Switches of a
 * rank skip the sheet and use switchChange.
 */
import { joined } from '@/core/format/joined';
import { pick } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';
import { ACHIEVEMENT_MODES, ACHIEVEMENT_SOURCES, V2_COPY } from '@/features/sales/targetsV2';
import type { KindRow } from '@/ui/form/KindList';

import { brandOf, exceptionOf, hasTarget, roleModes, type SettingChange, targetFor } from '../data/change';
import {
  type AchievementMode,
  type AchievementSource,
  type Level,
  type ModeBrand,
  type SettingsTeam,
  type SwitchKey,
  type TargetMode,
  type TeamSettings,
} from '../data/teamSettings';
import { personVM, type SettingOf } from './people';
import { LEVELS, SWITCHES, WORDS } from './words';

/** What a sheet is about: the rule of a rank, or that of one person. */
export interface SettingPlace extends SettingOf {
  /**
   * Set either this or id, and leave the other null. ruleOf looks at level first and changeOf at
   * id, so with both set they would speak of different rules.
   */
  readonly level: string | null;
  readonly id: string | null;
}

/** The rule of the rank, or the server's own choice, in place of an exception. */
const AS_BEFORE = { as_role: null, default: null } as const;
type Choice = TargetMode | AchievementMode | AchievementSource | 'allowed' | 'not_allowed' | keyof typeof AS_BEFORE;

/**
 * For a person, null means that there is no exception, which choiceOf turns into 'as_role'.
 */
const ruleOf = <Mode>(brand: ModeBrand<Mode> | null, { level, id }: SettingPlace): Mode | null =>
  level === null ? exceptionOf(brand?.people, id ?? '') : (brand?.roles[level]?.value ?? null);

/** What holds now. */
export function choiceOf(settings: TeamSettings, place: SettingPlace): Choice {
  const { key, brandId, id } = place;
  switch (key) {
    case 'target_mode':
      return ruleOf(brandOf(settings.target_mode, brandId), place) ?? 'as_role';
    case 'achievement_mode':
      return ruleOf(brandOf(settings.achievement_mode, brandId), place) ?? 'as_role';
    case 'achievement_source':
      return exceptionOf(settings.achievement_source?.people, id ?? '') ?? 'default';
    default: {
      // Null and false differ here: null follows the rank, while false is an exception that
      // forbids.
      const on = exceptionOf(settings[key].people, id ?? '');
      return on === null ? 'as_role' : on ? 'allowed' : 'not_allowed';
    }
  }
}

interface Options {
  /**
   * Passed in and not read from the settings, so the sheet marks whatever the caller holds as
   * chosen.
   */
  readonly choice: Choice;
  readonly v2: boolean;
}

/** Null once the person or the brand is gone, or where the rule does not apply any more. */
export function sheetVM(
  ctx: ViewContext,
  team: SettingsTeam,
  settings: TeamSettings,
  place: SettingPlace,
  { choice, v2 }: Options,
) {
  const { key, level, id } = place;
  const person = id === null ? null : personVM(ctx, team, id);
  if (id !== null && !person) return null;
  const content = contentOf(ctx, team, settings, place, v2);
  if (!content) return null;
  const { title, options } = content;
  // The cast checks nothing: level has to be one of the ranks in LEVELS.
  const rank = level === null ? null : ctx.t(LEVELS[level as Level]);
  // For a rank's target mode, the rank and the brand make up the title; elsewhere the setting's
  // own title leads.
  return {
    title: joined(key === 'target_mode' && rank ? null : title, rank, content.brand) ?? '',
    person,
    options: options.map(({ value, label, desc }) => ({ value, label, desc, selected: value === choice })),
  };
}

type Option = Omit<KindRow<Choice>, 'selected'>;
interface Content {
  readonly title: string;
  readonly brand: string | null;
  readonly options: readonly Option[];
}

function contentOf(
  ctx: ViewContext,
  team: SettingsTeam,
  settings: TeamSettings,
  { key, brandId, level, id }: SettingPlace,
  v2: boolean,
): Content | null {
  const option = (value: Choice, { label, desc }: { label: TextKey; desc?: TextKey }): Option => ({
    value,
    label: ctx.t(label),
    desc: desc ? ctx.t(desc) : null,
  });
  // A rank has no other rule to fall back on, so this option is for people only.
  const asRole = id === null ? [] : [option('as_role', { label: 'team_settings.as_role' })];
  const candidate = team.candidates.find(({ employee_id }) => employee_id === id);
  // Looks for exactly this id, so a brand that has gone gives null, and the sheet with it.
  const brandNamed = (setting: TeamSettings['target_mode'] | TeamSettings['achievement_mode']) => {
    const brand = setting?.brands.find(({ brand_id }) => brand_id === brandId);
    return brand ? pick(brand.name, ctx.lang) : null;
  };
  switch (key) {
    case 'target_mode': {
      const brand = brandNamed(settings.target_mode);
      // The modes on offer depend on the rank: that of the place itself or, for a person, that of
      // the candidate.
      const modes = roleModes(level ?? candidate?.level ?? '', v2);
      const options = modes.map((mode) => option(mode, WORDS.target_mode[mode]));
      return brand === null
        ? null
        : { title: ctx.t('team_settings.target_mode_title'), brand, options: [...options, ...asRole] };
    }
    case 'achievement_mode': {
      const brand = brandNamed(settings.achievement_mode);
      // For a rank its target rule counts, for a person the target that targetFor finds. Without a
      // target there is no sheet.
      const target =
        id === null
          ? brandOf(settings.target_mode, brandId)?.roles[level ?? '']?.value
          : targetFor(team, settings, brandId ?? '', id);
      if (!brand || !hasTarget(target)) return null;
      const options = ACHIEVEMENT_MODES.map((mode) => option(mode, WORDS.achievement_mode[mode]));
      return { title: ctx.t(V2_COPY.achievementTitle), brand, options: [...options, ...asRole] };
    }
    case 'achievement_source': {
      if (!settings.achievement_source) return null;
      const now = candidate?.achievement_source;
      // The person's value is the default only while its source says so. With an exception in
      // force it is the exception's own value, so the option then comes without a description.
      const usual = now?.source === 'default' ? WORDS.achievement_source[now.value].label : undefined;
      // 'default' takes the place of 'as_role' here, because no rank has a rule for the source.
      const options = [
        ...ACHIEVEMENT_SOURCES.map((source) => option(source, WORDS.achievement_source[source])),
        option('default', { label: V2_COPY.sourceDefault, desc: usual }),
      ];
      return { title: ctx.t(V2_COPY.sourceTitle), brand: null, options };
    }
    default: {
      const options = (['allowed', 'not_allowed'] as const).map((value) => option(value, WORDS[value]));
      return { title: ctx.t(SWITCHES[key].title), brand: null, options: [...options, ...asRole] };
    }
  }
}

/** The change that a choice makes; null when it holds already. */
export function changeOf(settings: TeamSettings, place: SettingPlace, choice: Choice): SettingChange | null {
  const { key, brandId, level, id } = place;
  // Choosing what already holds gives null, so there is nothing to send.
  if (choice === choiceOf(settings, place)) return null;
  const who = id === null ? { scope: 'role', level: level ?? '' } : { scope: 'person', employee_id: id };
  // The order matters: 'as_role' on a switch has to become null, which removes the exception, and
  // would turn into false if the switch were asked first. So for targets_edit 'as_role' gives null
  // and 'not_allowed' gives false, while 'team_sum' for the target mode stays as it is.
  const value = choice in AS_BEFORE ? null : key in SWITCHES ? choice === 'allowed' : choice;
  // The brand goes along for the two mode settings alone; for the others the field is left out and
  // not sent as null.
  const brand = key === 'target_mode' || key === 'achievement_mode' ? { brand_id: brandId } : {};
  // the sheet offers only the values of its own setting
  return { key, ...brand, ...who, value } as SettingChange;
}

/**
 * Unlike changeOf, this does not compare with what holds now, so a change comes out even if the
 * value is the same.
 */
export const switchChange = (key: SwitchKey, level: string, on: boolean): SettingChange => ({
  key,
  scope: 'role',
  level,
  value: on,
});
