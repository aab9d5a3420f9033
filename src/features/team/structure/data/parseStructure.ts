/*
 * Describes the server's answer about the team structure and turns it into typed data, or null
 * where it does not fit. The flag can_edit separates two shapes: one structure with perhaps an
 * undo for an editor, and a list of structures for a viewer. Each shape gets a kind, by which
 * callers can tell them apart, and both carry the history.
 */
import { z } from 'zod';

import { lenient, lenientList, parseWith } from '@/core/feature/schema';

import { Flag, Id, MaybeText, MaybeWords, or, RowId } from '../../kit/fields';
import { PersonSchema } from '../../kit/PersonSchema';

/**
 * The manager's id and details are separate fields, so an id can be there without the person it
 * belongs to.
 */
const MemberSchema = z.object({
  person: PersonSchema,
  manager_id: MaybeText,
  manager: lenient(PersonSchema),
  can_lead: Flag,
});
const StructureSchema = z.object({ country_manager: PersonSchema, people: lenientList(MemberSchema) });
/**
 * Nothing here checks that until is a date; undoLine treats one that cannot be read as a closed
 * window.
 */
const UndoSchema = z.object({
  batch_id: Id,
  until: Id,
  kind: MaybeText,
  count: or(z.number(), 1),
  person: MaybeWords,
  to: MaybeWords,
});

const HistorySchema = z.object({
  id: RowId,
  at: MaybeText,
  kind: or(z.string(), 'person'),
  undone: Flag,
  country_manager: MaybeWords,
  actor: MaybeWords,
  person: MaybeWords,
  from: MaybeWords,
  to: MaybeWords,
});
const history = lenientList(HistorySchema);

/**
 * Both shapes ask for a literal, so an answer in which can_edit is missing or not a boolean fits
 * neither.
 */
const BodySchema = z.union([
  z
    .object({ can_edit: z.literal(true), structure: StructureSchema, undo: lenient(UndoSchema), history })
    .transform((body) => ({ ...body, kind: 'edit' as const })),
  z
    .object({ can_edit: z.literal(false), managers: lenientList(StructureSchema), history })
    .transform((body) => ({ ...body, kind: 'view' as const })),
]);

export type Member = z.output<typeof MemberSchema>;
export type Structure = z.output<typeof StructureSchema>;
/** The last move, while the server would take it back. */
export type StructureUndo = z.output<typeof UndoSchema>;
export type MoveHistoryRow = z.output<typeof HistorySchema>;
export type StructureBody = z.output<typeof BodySchema>;
/** "person" moves somebody with all below them; "team" moves their direct reports and leaves them where they are. */
export type MoveMode = 'person' | 'team';

export const parseStructure = (body: unknown): StructureBody | null => parseWith(BodySchema, body);
