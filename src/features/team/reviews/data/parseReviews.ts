import { z } from 'zod';

import { lenientList, parseWith, WordsSchema } from '@/core/feature/schema';

import { Flag, Id, MaybeText, or, TextOrEmpty } from '../../kit/fields';

/** How the reviewed person stands to the employee. */
export const GROUP_ORDER = ['leads_you', 'product_manager', 'your_team', 'peers'] as const;
export const QUESTION_GROUPS = ['core', 'role', 'science', 'work'] as const;

const Words = or(WordsSchema, { ar: '', en: '' });
const Status = z.enum(['pending', 'done']);
const PersonSchema = z.object({ employee_id: MaybeText, name: Words, first_name: Words, initials: TextOrEmpty });

const ItemSchema = z.object({
  assignment_id: Id,
  form_code: TextOrEmpty,
  is_short: Flag,
  status: Status,
  group: z.enum(GROUP_ORDER),
  person: PersonSchema,
  role_title: Words,
  question_count: or(z.int().min(0), 0),
});

const ListSchema = z.object({
  visible: Flag,
  cycle_id: MaybeText,
  is_test: Flag,
  closes_on: MaybeText,
  idea_done: Flag,
  items: lenientList(ItemSchema),
});

const wording = { ar: TextOrEmpty, en: TextOrEmpty };
const QuestionSchema = z.object({ ...wording, key: Id, group: or(z.enum(QUESTION_GROUPS), 'core') });
const OpenSchema = z.object({ ...wording, key: z.enum(['keep', 'change']) });

const FormSchema = z
  .object({
    ok: or(z.boolean(), true),
    assignment_id: Id,
    status: or(Status, 'pending'),
    direction: or(z.enum(['up', 'down']), 'up'),
    questions: lenientList(QuestionSchema),
    opens: lenientList(OpenSchema),
    person: PersonSchema,
    role_title: Words,
  })
  .refine(({ ok, status, questions }) => ok && (status === 'done' || questions.length > 0))
  .transform(({ assignment_id: assignmentId, role_title: roleTitle, ...form }) => ({
    ...form,
    assignmentId,
    roleTitle,
  }));

export type ReviewList = z.output<typeof ListSchema>;
export type ReviewListItem = z.output<typeof ItemSchema>;
export type ReviewForm = z.output<typeof FormSchema>;
export type ReviewOpenQuestion = z.output<typeof OpenSchema>;

export const parseReviewList = (body: unknown): ReviewList | null => parseWith(ListSchema, body);
export const parseReviewForm = (body: unknown): ReviewForm | null => parseWith(FormSchema, body);
