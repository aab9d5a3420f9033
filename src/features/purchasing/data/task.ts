/*
 * Turns untyped wire values into typed tasks, task events and the people named in them. One field
 * reader serves both the short task of the lists and the detailed task, which adds events and
 * documents to it. The exported types are derived from the readers, so a field added to a reader
 * shows up in its type without a second edit.
 */
import {
  flagOf,
  isRecord,
  type JsonRecord,
  listOf,
  membersOf,
  numberOf,
  oneOf,
  textOf,
  textOrEmpty,
} from '@/core/feature/parse';

import { brandOf, type Read, rowsOf, wholeCount, withIds } from './fields';
import { readFile } from './file';

/**
 * The type and the check of `reg_stage` both come from this array, so a new stage is added here
 * alone.
 */
export const REG_STAGES = ['preparing', 'submitted', 'review', 'questions', 'approved'] as const;
export type RegStage = (typeof REG_STAGES)[number];

const readPerson = withIds(['id'], (wire) => membersOf(wire, textOf, ['name', 'name_ar']));
export type PoPerson = Read<typeof readPerson>;
/** People, brands and banks come in one shape. */
export const readNamed = (value: unknown): PoPerson[] => rowsOf(value, readPerson);

export const assigneeOf = (wire: JsonRecord) =>
  membersOf(wire, textOf, ['assignee_name', 'assignee_name_ar', 'assignee_role']);
export type Assignee = ReturnType<typeof assigneeOf>;

/**
 * Kept apart from `withIds` so that the list task and the detail can both build on it. For
 * `can_comment` a boolean on the wire wins, even `false`; without one, only a `can_act` of exactly
 * `true` allows it. So `{ can_act: true }` gives true, but `{ can_act: true, can_comment: false }`
 * gives false.
 */
const taskFields = (wire: JsonRecord) => ({
  ...membersOf(wire, textOf, ['type', 'details', 'priority', 'assignee_user_id', 'due_date', 'brand_id']),
  ...membersOf(wire, textOf, ['po_id', 'po_number', 'creator_name', 'creator_name_ar', 'last_activity_at']),
  ...membersOf(wire, textOf, ['registration_id', 'sku_id', 'chain_step']),
  title: textOrEmpty(wire['title']),
  ...membersOf(wire, numberOf, ['remind_every_days', 'chain_seq', 'installment_no']),
  ...membersOf(wire, flagOf, ['overdue', 'can_act', 'can_edit', 'can_assign', 'not_updating', 'locked']),
  ...assigneeOf(wire),
  ...brandOf(wire),
  status: textOf(wire['status']) ?? 'open',
  due_moves: wholeCount(wire['due_moves']),
  can_comment: typeof wire['can_comment'] === 'boolean' ? wire['can_comment'] : wire['can_act'] === true,
  helpers: listOf(wire['helpers'], readPerson),
  followers: listOf(wire['followers'], readPerson),
  reg_stage: oneOf(wire['reg_stage'], REG_STAGES),
  result: oneOf(wire['result'], ['passed', 'failed'] as const),
});

export const readTask = withIds(['id'], taskFields);
export type PoTask = Read<typeof readTask>;
export const readTasks = (value: unknown): PoTask[] => rowsOf(value, readTask);

/**
 * Gives null for a value that is no record, so an event without usable meta still keeps its own
 * fields.
 */
export const readMeta = (wire: unknown) =>
  isRecord(wire)
    ? {
        ...membersOf(wire, textOf, ['old', 'new', 'reason', 'stage', 'date', 'note', 'user_id', 'name', 'name_ar']),
        action: oneOf(wire['action'], ['added', 'removed'] as const),
        kind: oneOf(wire['kind'], ['helper', 'follower'] as const),
      }
    : null;
export type PoEventMeta = Read<typeof readMeta>;

const readEvent = withIds(['id'], (wire) => ({
  event_type: textOrEmpty(wire['event_type']),
  ...membersOf(wire, textOf, ['text', 'actor_name', 'actor_name_ar', 'created_at']),
  meta: readMeta(wire['meta']),
}));
export type PoTaskEvent = Read<typeof readEvent>;

export const readTaskDetail = withIds(['id'], (wire) => ({
  ...taskFields(wire),
  events: listOf(wire['events'], readEvent),
  documents: listOf(wire['documents'], readFile),
}));
export type PoTaskDetail = Read<typeof readTaskDetail>;
