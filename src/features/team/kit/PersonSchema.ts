import { z } from 'zod';

import { WordsSchema } from '@/core/feature/schema';

import { Id, MaybeText } from './fields';

/** Somebody of a team, as tasks, rules and the structure name them. */
export const PersonSchema = z.object({ id: Id, name: WordsSchema, team: MaybeText });
export type Person = z.output<typeof PersonSchema>;
