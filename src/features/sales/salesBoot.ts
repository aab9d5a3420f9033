/*
 * Reads an untyped bootstrap body into the shape that sales code works with. A body without an
 * employee record gives null as a whole, while a capability list that is no array becomes null by
 * itself, which keeps it apart from an empty list.
 */
import { bootEmployee } from '@/core/feature/bootEmployee';
import { isRecord, listOf, recordOf, textOf, wordsOf } from '@/core/feature/parse';
import type { BilingualName } from '@/core/format/names';

export interface SalesBrand {
  readonly id: string;
  readonly name: BilingualName;
}

function brandOf(entry: unknown): SalesBrand | null {
  const { id, name } = recordOf(entry);
  const key = textOf(id);
  // A brand without a usable id is null; one without a name shows its id in both languages.
  return key ? { id: key, name: wordsOf(name) ?? { ar: key, en: key } } : null;
}

/** What sales read of the bootstrap. */
export function parseSalesBoot(body: unknown) {
  const { employee, served_capabilities: listed, today } = recordOf(body);
  if (!isRecord(employee)) return null;
  return {
    employee: {
      ...bootEmployee(employee),
      brands: listOf(employee['brands'], brandOf) as readonly SalesBrand[],
      team: wordsOf(employee['team']),
    },
    served_capabilities: Array.isArray(listed) ? listOf(listed, textOf) : null,
    performanceKind: textOf(recordOf(recordOf(today)['performance'])['kind']),
  };
}

export type SalesBoot = NonNullable<ReturnType<typeof parseSalesBoot>>;
