/*
 * Turns a draft's audience and the options loaded for its author into what the composer shows for
 * choosing readers. audienceVM asks offered for the types to choose from, pickerOf for the team or
 * brand chips and reach for the head count, then lays titles and notes around them. Options may
 * still be null, and each of these helpers has an answer for that, so the form can be drawn before
 * they arrive.
 */
import { isolate } from '@/core/format/bidi';
import type { BilingualName } from '@/core/format/names';
import type { ViewContext } from '@/core/format/viewContext';
import type { TextKey } from '@/core/lang/i18n';

import type { AudienceOptions } from '../../data/authorReads';
import type { Scope } from '../../data/newsBootstrap';
import { type AudienceType, KINDS } from '../../data/post';
import { KIND_ICON, name } from '../../model/words';
import type { NewsDraft } from './draft';

/** How many people the audience holds. Null when nobody can tell: one person may work for two brands. */
export function reach({ audience, teams, brands, people }: NewsDraft, options: AudienceOptions | null): number | null {
  if (!options) return null;
  if (audience === 'company') return options.company_size;
  // A missing tree counts as 0 people, which is a known answer, unlike the null for options that
  // are not loaded.
  if (audience === 'reporting_tree') return options.tree?.size ?? 0;
  // Nobody picked gives null instead of 0, so no head count shows before the first choice.
  if (audience === 'people') return people.length || null;
  if (audience === 'brand')
    return brands.length === 1 ? (options.brands.find(({ id }) => id === brands[0])?.size ?? null) : null;
  // Teams are matched by label and their sizes added: teams of 12 and 8 give 20. Labels that the
  // options do not hold add nothing.
  const chosen = options.teams.filter(({ label }) => teams.includes(label));
  return teams.length > 0 ? chosen.reduce((sum, { size }) => sum + size, 0) : null;
}

interface Input {
  readonly draft: NewsDraft;
  readonly options: AudienceOptions | null;
  readonly scope: Scope;
  readonly online: boolean;
}

const LABELS: Readonly<Record<AudienceType, TextKey>> = {
  company: 'news.whole_company',
  reporting_tree: 'news.segment_my_team',
  team: 'news.team',
  brand: 'news.brand',
  people: 'news.specific_people',
};

/**
 * Without options, scope 'any' still offers the company, while the other scope offers nothing.
 * People come last in both scopes, and only when the options allow picking them.
 */
function offered({ options, scope }: Input): readonly AudienceType[] {
  const types: readonly (AudienceType | false)[] =
    scope === 'any'
      ? ['company', Boolean(options?.teams.length) && 'team', Boolean(options?.brands.length) && 'brand']
      : [Boolean(options?.tree) && 'reporting_tree'];
  return [...types.filter((type) => type !== false), ...(options?.people ? (['people'] as const) : [])];
}

/**
 * A chip's value has to be what the draft stores, a label for teams and an id for brands, because
 * reach and the selected flag compare against it.
 */
function pickerOf({ t, lang }: ViewContext, { draft, options, scope }: Input) {
  if (!options || scope !== 'any') return null;
  const chip = (value: string, words: BilingualName, chosen: readonly string[]) => ({
    value,
    label: name(words, lang) || isolate(value),
    selected: chosen.includes(value),
  });
  if (draft.audience === 'team') {
    const chips = options.teams.map((team) => chip(team.label, team.name, draft.teams));
    return { list: 'teams', label: t('news.choose_one_or_more_teams'), chips } as const;
  }
  if (draft.audience !== 'brand') return null;
  const chips = options.brands.map((brand) => chip(brand.id, brand.name, draft.brands));
  return { list: 'brands', label: t('news.choose_one_or_more_brands'), chips } as const;
}

export function audienceVM(ctx: ViewContext, input: Input) {
  const { t } = ctx;
  const { draft, options, scope, online } = input;
  const types = offered(input);
  // The own-team card already shows while options are missing, only without its count; once they
  // are loaded, a null tree removes it.
  const isOwnTeam = scope !== 'any' && draft.audience !== 'people' && (!options || options.tree !== null);
  // Loaded options are required, since an empty list before that only means that nothing is known
  // yet.
  const hasNobody = scope !== 'any' && options !== null && types.length === 0;
  const count = reach(draft, options);
  const unknown = !options && !online ? t('news.reach_counted_when_online') : null;
  return {
    kinds: KINDS.map((value) => ({
      value,
      label: t(`news.${value}`),
      icon: KIND_ICON[value],
      selected: value === draft.kind,
    })),
    title: t('news.who_is_it_for'),
    segments:
      types.length > 1
        ? types.map((value) => ({ value, label: t(LABELS[value]), selected: value === draft.audience }))
        : null,
    tree: isOwnTeam
      ? {
          title: t('news.my_team_reporting_lines'),
          sub: options?.tree ? t('news.people_report_to_you', { count: options.tree.size }) : null,
          fixed: t('news.fixed'),
        }
      : null,
    noTeam: hasNobody ? { title: t('news.no_one_reports_to_you_yet'), body: t('news.ask_hr_to_set_your_team') } : null,
    picker: pickerOf(ctx, input),
    reach: isOwnTeam || hasNobody ? null : count === null ? unknown : t('news.reaches_people', { count }),
    note:
      scope === 'any' ? t('news.hr_can_post_to_the_whole') : isOwnTeam ? t('news.your_team_comes_from_the_hr') : null,
  };
}

export type AudienceVM = ReturnType<typeof audienceVM>;
