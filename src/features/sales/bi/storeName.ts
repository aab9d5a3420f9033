import { lookUp } from '@/core/feature/lookUp';
import { tx, type ViewContext } from '@/core/format/viewContext';

const NAMES = { both: 'sales.baghdad_and_erbil', baghdad: 'sales.baghdad', erbil: 'sales.erbil' } as const;

/** One of the company's own stores; null for a code that this build does not know. */
export const storeName = (ctx: ViewContext, store: string | null): string | null => tx(ctx, lookUp(NAMES, store));
