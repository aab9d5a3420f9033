import { toggled } from '@/core/feature/toggled';

import type { Person } from '../../kit/PersonSchema';
import type { DesignRow, RulesSettings, ShortLeaveMode } from './parseTeamRules';

/** Each is saved by itself. */
export type RulesSection = 'short' | 'standin' | 'notices' | 'blocked' | 'design';

export interface ShortRow {
  readonly team_label: string;
  readonly mode: ShortLeaveMode;
  readonly person: Person | null;
}

/** The rules with the edits that are not saved yet. */
export interface RulesDraft {
  readonly short: readonly ShortRow[];
  readonly standin: { readonly person: Person | null; readonly from: string | null; readonly to: string | null };
  readonly notices: RulesSettings['notices'];
  readonly blocked: readonly string[];
  readonly maxOff: number | null;
  readonly design: readonly DesignRow[];
  readonly designApproval: boolean;
}

export const NOTICE_ROLES = ['supervisor', 'team_leader', 'country_manager'] as const;

export const sortedSet = (texts: readonly string[]): string[] => [...new Set(texts)].toSorted();
const sameSet = (a: readonly string[], b: readonly string[]): boolean => sortedSet(a).join() === sortedSet(b).join();

export const draftOf = ({ teams, standin, design, ...settings }: RulesSettings): RulesDraft => ({
  short: teams.map(({ team_label, short_leave: rule }) => ({ team_label, ...rule })),
  standin: { person: standin?.person ?? null, from: standin?.from ?? null, to: standin?.to ?? null },
  notices: settings.notices,
  blocked: sortedSet(settings.blocked_days),
  maxOff: settings.max_off_per_day,
  design: design.people,
  designApproval: design.needs_approval,
});

const approverOf = ({ mode, person }: ShortRow): string | null => (mode === 'person' ? (person?.id ?? null) : null);
const poolOf = ({ design }: RulesDraft) =>
  design.map(({ person, brand_ids: ids }) => `${person.id}:${sortedSet(ids).join()}`);
const designPeopleDirty = (stored: RulesDraft, draft: RulesDraft): boolean => !sameSet(poolOf(stored), poolOf(draft));

interface Section {
  differs(stored: RulesDraft, draft: RulesDraft): boolean;
  /** Null while the section is incomplete. */
  body(stored: RulesDraft, draft: RulesDraft): object | null;
  own(draft: RulesDraft): Partial<RulesDraft>;
}

const SECTIONS: Readonly<Record<RulesSection, Section>> = {
  short: {
    differs: (stored, { short }) =>
      short.some((row) => {
        const before = stored.short.find(({ team_label: label }) => label === row.team_label);
        return !before || before.mode !== row.mode || approverOf(before) !== approverOf(row);
      }),
    body: (_, { short }) =>
      short.some(({ mode, person }) => mode === 'person' && !person)
        ? null
        : {
            short_leave: short.map((row) => ({
              team_label: row.team_label,
              mode: row.mode,
              person_id: approverOf(row),
            })),
          },
    own: ({ short }) => ({ short }),
  },
  standin: {
    differs: ({ standin: a }, { standin: b }) => a.person?.id !== b.person?.id || a.from !== b.from || a.to !== b.to,
    body: (_, { standin: { person, from, to } }) =>
      person && from && to && from <= to ? { standin: { person_id: person.id, from, to } } : null,
    own: ({ standin }) => ({ standin }),
  },
  notices: {
    differs: (stored, draft) => NOTICE_ROLES.some((role) => stored.notices[role] !== draft.notices[role]),
    body: (_, { notices }) => ({ notices }),
    own: ({ notices }) => ({ notices }),
  },
  blocked: {
    differs: (stored, draft) => !sameSet(stored.blocked, draft.blocked) || stored.maxOff !== draft.maxOff,
    body: (stored, { blocked, maxOff }) => ({
      ...(!sameSet(stored.blocked, blocked) && { blocked_days: sortedSet(blocked) }),
      ...(stored.maxOff !== maxOff && { max_off_per_day: maxOff }),
    }),
    own: ({ blocked, maxOff }) => ({ blocked, maxOff }),
  },
  design: {
    differs: (stored, draft) => designPeopleDirty(stored, draft) || stored.designApproval !== draft.designApproval,
    body(stored, draft) {
      const hasNewPeople = designPeopleDirty(stored, draft);
      if (hasNewPeople && draft.design.some(({ brand_ids: ids }) => ids.length === 0)) return null;
      const people = draft.design.map(({ person, brand_ids }) => ({ employee_id: person.id, brand_ids }));
      return {
        ...(hasNewPeople && { design_people: people }),
        ...(stored.designApproval !== draft.designApproval && { design_needs_approval: draft.designApproval }),
      };
    },
    own: ({ design, designApproval }) => ({ design, designApproval }),
  },
};

export const dirty = (settings: RulesSettings, draft: RulesDraft, section: RulesSection): boolean =>
  SECTIONS[section].differs(draftOf(settings), draft);

/** What saves a section; null when nothing has changed, or something is missing. */
export const patchOf = (settings: RulesSettings, draft: RulesDraft, section: RulesSection): object | null =>
  dirty(settings, draft, section) ? SECTIONS[section].body(draftOf(settings), draft) : null;

export const resetSection = (draft: RulesDraft, settings: RulesSettings, section: RulesSection): RulesDraft => ({
  ...draft,
  ...SECTIONS[section].own(draftOf(settings)),
});

export const toggleBrand = (row: DesignRow, brandId: string): DesignRow => ({
  ...row,
  brand_ids: toggled(row.brand_ids, brandId),
});

export const standinChoices = ({ candidates }: RulesSettings): readonly Person[] => candidates.standins;

export const addableMembers = ({ candidates }: RulesSettings, { design }: RulesDraft): readonly Person[] =>
  candidates.members.filter(({ id }) => !design.some(({ person }) => person.id === id));
