import { z } from 'zod';

import { filled, flag, number, text } from '@/core/feature/members';
import { isRecord } from '@/core/feature/parse';
import { lenientList } from '@/core/feature/schema';

import { alphaScopeFields } from '../actionList';
import { biBlocks } from '../blocks';

/** The answer of one tab. Without a list of rows it is unreadable and not empty, unless it says that it is hidden. */
export const tabSchema = <Row extends z.ZodType, Totals extends z.ZodRawShape>(row: Row, totals: Totals) =>
  z
    .unknown()
    .refine((body) => isRecord(body) && (body['hidden'] === true || Array.isArray(body['rows'])))
    .pipe(
      z.object({
        ...biBlocks,
        ...alphaScopeFields,
        hidden: flag,
        reason: text,
        year: number,
        rows: lenientList(row),
        totals: filled(totals),
      }),
    );
