import { type Area, perState } from '../area';
import { listOf } from '../company/clients';
import { addInvoice } from '../company/ledger';
import { productsOf } from '../company/products';
import { personOf, type Who } from '../people';

/** What the controls have switched. */
export const salesSettings = perState((): { teamTargets: boolean; stockAge: string | null } => ({
  teamTargets: true,
  stockAge: null,
}));

export const salesControls: Area['controls'] = {
  /** `{employee, orders}`: so many more orders today. */
  fill(state, { employee = 1003, orders = 2000 }) {
    const seller = personOf(state, employee as Who);
    const pharmacies = listOf(state, seller.id).filter(({ kind }) => kind === 'pharmacy');
    const lines = productsOf(seller.brands)
      .slice(0, 2)
      .map(({ sku }) => ({ sku, pieces: 6 }));
    for (let at = 0; at < Number(orders); at++) {
      addInvoice(state, {
        source: 'channel',
        customer: pharmacies[at % pharmacies.length]?.id ?? '',
        seller: seller.id,
        lines,
      });
    }
  },
  /** `{state}`: "never", "delayed", "stale" or "current", for every brand. */
  stockAge: (state, options) => void (salesSettings(state).stockAge = String(options['state'])),
  /** `{on: false}` answers by the older scheme, without `team_target`. */
  teamTargets: (state, { on }) => void (salesSettings(state).teamTargets = on !== false),
};
