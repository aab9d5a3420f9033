import { type JsonRecord, membersOf, numberOrZero, recordOf, recordsOf, textOf } from '@/core/feature/parse';
import { useCachedRead } from '@/core/feature/useCachedRead';
import { pathOf } from '@/core/net/paths';

import { clientApi, crmBff } from '../../base/crmBff';

const lineOf = ({ name, n }: JsonRecord) => ({ name: textOf(name) ?? '', n: numberOrZero(n) });

function parseReport(body: unknown) {
  const { visits, reps, products, reactions, adoption, full_history: full } = recordOf(body);
  if (visits === undefined) return null;
  return {
    ownOnly: full === false,
    visits: numberOrZero(visits),
    reps: recordsOf(reps, lineOf),
    products: recordsOf(products, lineOf),
    reactions: membersOf(recordOf(reactions), numberOrZero, ['negative', 'neutral', 'positive']),
    adoption: recordsOf(adoption, ({ brand, stage }) => ({ brand: textOf(brand) ?? '', stage: numberOrZero(stage) })),
  };
}
export type ClientReport = NonNullable<ReturnType<typeof parseReport>>;

/** The last 90 days. */
export const useClientReport = (clientId: string) =>
  useCachedRead(['field-client-report', clientId], pathOf('/field/clients', clientId, 'report'), {
    parse: parseReport,
    get: async () => crmBff(clientApi(clientId, 'report')),
    staleTime: 60_000,
  });
