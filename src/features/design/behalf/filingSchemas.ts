import { z } from 'zod';

import { id, words } from '@/core/feature/members';
import { lenientList, parserOf } from '@/core/feature/schema';

import { FieldSchema } from '../desk/catalog';
import { NamedSchema, rowsOf } from '../desk/members';

export const REQUESTERS_READ = '/design/studio/requesters';
export const PRINT_TYPES_READ = '/design/studio/print-types';
export const POST_REQUESTS_PATH = '/design/studio/requests';

const RequesterSchema = NamedSchema.extend({
  brands: lenientList(NamedSchema.extend({ products: lenientList(NamedSchema) })),
});
export type Requester = z.output<typeof RequesterSchema>;
export const parseRequesters = parserOf(z.object({ items: rowsOf(RequesterSchema) }));

const TypeSchema = z.object({ code: id, label: words, fields: lenientList(FieldSchema) });
export type FilingType = z.output<typeof TypeSchema>;
export const parseFilingTypes = parserOf(z.object({ print: rowsOf(TypeSchema), design: lenientList(TypeSchema) }));
