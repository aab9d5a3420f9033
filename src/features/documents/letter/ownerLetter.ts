import { z } from 'zod';

import { isRecord, recordOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { lenient, lenientList, parseWith, readBy, WordsSchema } from '@/core/feature/schema';
import { pathOf } from '@/core/net/paths';

const MaybeText = lenient(z.string());
const MaybeNumber = lenient(z.number());
const MaybeFlag = lenient(z.boolean());
const MaybeWords = lenient(WordsSchema);

const BrandSchema = z.object({ name: MaybeText, arabic_name: MaybeText });

/** One odd entry makes the whole list worthless: half of somebody's brands would be untrue. */
const wholeList = <Item extends z.ZodType>(item: Item) =>
  readBy((value) => parseWith(z.array(item), value) ?? ([] as z.output<Item>[]));

const EmployeeSchema = z.object({
  code: MaybeText,
  name: MaybeWords,
  role: MaybeWords,
  team: MaybeText,
  started_on: MaybeText,
  brands: wholeList(BrandSchema),
  manager: MaybeWords,
});

const RequestSchema = z.object({
  title: MaybeWords,
  description: MaybeText,
  // of a leave
  kind: MaybeText,
  route_reasons: wholeList(z.string()),
  from_date: MaybeText,
  to_date: MaybeText,
  working_days: MaybeNumber,
  balance_before: MaybeNumber,
  from_balance_days: MaybeNumber,
  beyond_balance_days: MaybeNumber,
  /** Null while nobody has decided. */
  beyond_paid: MaybeFlag,
  month_cap: MaybeNumber,
  month: MaybeText,
  days_other_this_month: MaybeNumber,
  days_this_leave_in_month: MaybeNumber,
  counts_toward_cap: MaybeFlag,
  // of a claim
  amount_minor: MaybeNumber,
  currency: MaybeText,
  details: readBy((value) => (isRecord(value) ? value : null)),
  brand: lenient(BrandSchema),
  receipt_count: MaybeNumber,
});

const StepSchema = z.object({
  step: z.enum(['submitted', 'manager']),
  at: MaybeText,
  actor: MaybeWords,
  comment: MaybeText,
});

/** A request as the owner reads it before he signs. */
const OwnerLetterSchema = z.object({
  kind: z.enum(['leave', 'claim']),
  reference_no: MaybeText,
  issued_on: MaybeText,
  hr_recommendation: MaybeText,
  addressee: MaybeWords,
  employee: EmployeeSchema,
  request: RequestSchema,
  trail: lenientList(StepSchema),
});

export type OwnerLetter = z.output<typeof OwnerLetterSchema>;
export type Brand = z.output<typeof BrandSchema>;

export const parseOwnerLetter = (body: unknown): OwnerLetter | null =>
  parseWith(OwnerLetterSchema, recordOf(body)['letter']);

/** By the type and the id of the request. */
export const fetchOwnerLetter = async (type: string, id: string): Promise<OwnerLetter | null> =>
  parseOwnerLetter(await realReadPorts.request('GET', pathOf('/owner/letter', type, id)));
