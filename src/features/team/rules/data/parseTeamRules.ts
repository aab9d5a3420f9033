import { z } from 'zod';

import { lenient, lenientList, parseWith, WordsSchema } from '@/core/feature/schema';

import { Day, Flag, Id, MaybeText, MaybeWords, or, RowId, TextOrEmpty } from '../../kit/fields';
import { PersonSchema } from '../../kit/PersonSchema';

const HISTORY_MAX = 50;

const People = lenientList(PersonSchema);
const Brand = z.object({ id: Id, name: WordsSchema });
const WithBrands = z.object({ person: PersonSchema, brand_ids: lenientList(Id) });
/** A record of members that all have a default, so that it may be missing as a whole. */
const defaults = <Shape extends z.ZodRawShape>(shape: Shape) => or(z.object(shape), z.object(shape).parse({}));

const BrandDaySchema = z.object({
  id: Id,
  brand: Brand,
  from: Day,
  to: Day,
  reason: TextOrEmpty,
  applies: or(z.enum(['team', 'only', 'except']), 'team'),
  people: People,
  covered: or(z.array(z.unknown()), []),
  left_out: lenientList(z.object({ name: WordsSchema })),
  set_by: MaybeWords,
  editable: Flag,
});

const BrandDaysSchema = defaults({
  items: lenientList(BrandDaySchema),
  brands: lenientList(Brand),
  members: lenientList(WithBrands),
});

const SHARED = {
  teams: lenientList(
    z.object({
      team_label: Id,
      short_leave: defaults({
        mode: or(z.enum(['country_manager', 'direct_manager', 'person']), 'direct_manager'),
        person: lenient(PersonSchema),
      }),
    }),
  ),
  standin: lenient(z.object({ person: PersonSchema, from: Day, to: Day, active_today: Flag })),
  notices: defaults({ supervisor: Flag, team_leader: Flag, country_manager: Flag }),
  blocked_days: lenientList(Day),
  max_off_per_day: lenient(z.int()),
  design: defaults({
    people: lenientList(WithBrands),
    needs_approval: Flag,
    brands: lenientList(Brand),
    pool_share_pct: lenient(z.number()),
  }),
  brand_days_off: BrandDaysSchema,
};

const SettingsSchema = z.object({
  ...SHARED,
  candidates: defaults({ leads: People, standins: People, members: People }),
});
const ManagerSchema = z.object({ ...SHARED, country_manager: lenient(PersonSchema) });
const StandinForSchema = z.object({ country_manager: lenient(PersonSchema), brand_days_off: BrandDaysSchema });
const HistorySchema = z.object({
  id: RowId,
  area: TextOrEmpty,
  at: MaybeText,
  actor: MaybeWords,
  country_manager: MaybeWords,
});

const BodySchema = z.object({
  can_edit: z.boolean(),
  settings: lenient(SettingsSchema),
  managers: lenientList(ManagerSchema),
  standin_for: lenientList(StandinForSchema),
  history: lenientList(HistorySchema),
});

export type RulesSettings = z.output<typeof SettingsSchema>;
export type ManagerRules = z.output<typeof ManagerSchema>;
export type StandinForEntry = z.output<typeof StandinForSchema>;
export type RulesHistoryEntry = z.output<typeof HistorySchema>;
export type BrandDaysOff = z.output<typeof BrandDaysSchema>;
export type BrandDayItem = z.output<typeof BrandDaySchema>;
export type DesignRow = z.output<typeof WithBrands>;
export type ShortLeaveMode = RulesSettings['teams'][number]['short_leave']['mode'];

export type TeamRules = (
  | { readonly kind: 'edit'; readonly settings: RulesSettings }
  | { readonly kind: 'view'; readonly managers: readonly ManagerRules[] }
) & { readonly standinFor: readonly StandinForEntry[]; readonly history: readonly RulesHistoryEntry[] };

export function parseTeamRules(body: unknown): TeamRules | null {
  const given = parseWith(BodySchema, body);
  if (!given) return null;
  const common = { standinFor: given.standin_for, history: given.history.slice(0, HISTORY_MAX) };
  if (!given.can_edit) return { ...common, kind: 'view', managers: given.managers };
  return given.settings && { ...common, kind: 'edit', settings: given.settings };
}
