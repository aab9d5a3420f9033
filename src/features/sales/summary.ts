/*
 * Defines the zod schemas for the sales summary, its BI head and the filter options, and derives
 * the exported types from them with z.output. Groups of fields that recur, such as sold, compared
 * and targeted, are plain objects spread into several schemas, so one edit reaches all their
 * users. The vendaro and team blocks of the BI head may be null, which summaryBlock deals with.
 */
import { z } from 'zod';

import { day, filled, id, money, month, number, record, text, words, yesNo } from '@/core/feature/members';
import { lenient, lenientList } from '@/core/feature/schema';

import { biBlocks } from './blocks';
import { sourceFields } from './targetsV2';

/**
 * Spread by its shape into me and vendaro, and used whole for now and prev, so a new figure here
 * turns up in all of them.
 */
const FiguresSchema = z.object({ pieces: number, orders: number, pharmacies: number });

/**
 * The figures of now and prev can be missing while the dates are there; sameDaysItem draws nothing
 * unless it has both.
 */
export const SameDaysSchema = z.object({
  from: day,
  to: day,
  prev_from: day,
  prev_to: day,
  now: lenient(FiguresSchema),
  prev: lenient(FiguresSchema),
});
export type SameDays = z.output<typeof SameDaysSchema>;

const quarterPieces = { pieces: number, target_pieces: number };
/**
 * The top level holds pieces and target for the whole block, members the same per person.
 * quarterRepRow finds a person by employee_id, which has to match the one in MemberSchema.
 */
export const QuarterSchema = z.object({
  ...quarterPieces,
  from: day,
  expected_pct: number,
  members: lenientList(z.object({ employee_id: id, ...quarterPieces })),
});
export type QuarterBlock = z.output<typeof QuarterSchema>;

const trend = lenientList(z.object({ period: id, net: money, pieces: number }));
const sold = { name: words, net: money, pieces: number, orders: number };
/**
 * me and team take both comparisons; vendaro picks same_days alone.
 */
const compared = { same_days: lenient(SameDaysSchema), quarter: lenient(QuarterSchema) };
const targeted = { target_pieces: number, outside_pieces: number };
const skus = lenientList(z.object({ sku_code: id, name: words, pieces: number, alpha_pieces: number, ...targeted }));

const MemberSchema = z.object({
  employee_id: id,
  name: words,
  linked: yesNo,
  pieces_mtd: number,
  /** Of the products that have a target. */
  targeted_pieces_mtd: number,
  sku_target_pieces: number,
  on_pace: yesNo,
  ...targeted,
  ...sourceFields,
});
export type TeamMember = z.output<typeof MemberSchema>;

const TeamSchema = z.object({
  ...compared,
  kind: text,
  members: lenientList(MemberSchema),
  linked_delegates: number,
  skus,
  now: lenient(FiguresSchema),
});
export type TeamBlock = z.output<typeof TeamSchema>;

/** GET /sales/summary */
export const SummarySchema = z.object({
  period: month,
  period_modes: lenientList(z.string()),
  span: record({ mode: text }),
  expected_pct: number,
  data_through: day,
  role: text,
  me: record({
    ...FiguresSchema.shape,
    ...compared,
    ...sourceFields,
    linked: yesNo,
    achievement_pct: number,
    trend,
    skus,
    top_pharmacies: lenientList(z.object({ pharmacy_id: text, pharmacy_key: text, last_order_date: text, ...sold })),
    top_pharmacies_total: number,
  }),
  team: lenient(TeamSchema),
  vendaro: record({
    ...FiguresSchema.shape,
    net: money,
    gross: money,
    gross_pieces: number,
    average_order: money,
    active_delegates: number,
    products: number,
    cancellation_rate: number,
    missed_value: money,
    trend,
    top_products: lenientList(z.object({ key: text, sku_code: text, ...sold })),
    top_delegates: lenientList(z.object({ employee_id: text, ...sold })),
    top_regions: lenientList(z.object({ key: id, ...sold })),
    same_days: compared.same_days,
  }),
});
export type Summary = z.output<typeof SummarySchema>;

const options = lenientList(z.object({ key: id, name: words }));

/** GET /sales/filters */
export const FiltersSchema = z.object({
  dimensions: filled({ province: options, channel: options, delegate: options, warehouse: options }),
  total_orders: number,
});
export type FilterOptions = z.output<typeof FiltersSchema>;

/**
 * This one block schema serves both vendaro and team below, which lets summaryBlock return either
 * as the same type.
 */
export const BiSummaryBlockSchema = z.object({
  ...biBlocks,
  net: money,
  pieces: number,
  achievement_pct: number,
  pieces_pct: number,
});
export type BiSummaryBlock = z.output<typeof BiSummaryBlockSchema>;

/** The head of GET /sales/summary?bi=1. */
export const BiSummarySchema = z.object({
  ...biBlocks,
  vendaro: lenient(BiSummaryBlockSchema),
  team: lenient(BiSummaryBlockSchema),
});
export type BiSummary = z.output<typeof BiSummarySchema>;

/**
 * vendaro wins when both blocks are there; a missing summary and one with neither block both give
 * null.
 */
export const summaryBlock = <Block>(summary: { vendaro: Block | null; team: Block | null } | null): Block | null =>
  summary?.vendaro ?? summary?.team ?? null;
