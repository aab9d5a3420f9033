import { useEffect, useMemo, useState } from 'react';

import type { ReadState } from '@/core/feature/usePathRead';
import { pick } from '@/core/format/names';

import type { People } from '../../reading/tiers';
import type { Base } from '../../reading/useBase';
import { usePharmacyFilters } from '../../reading/usePharmacyFilters';
import { CompanyFilterBar } from '../../team-visits/CompanyFilterBar';
import { whoOptions } from '../../team-visits/whoOptions';
import type { useCompanyList } from './useCompanyList';

interface Props {
  base: Base;
  company: NonNullable<ReturnType<typeof useCompanyList>>;
  /** Has no days, and takes one brand only. */
  quiet: boolean;
  read: Pick<ReadState, 'invalid' | 'status'>;
  people: People | undefined;
}

const NOBODY: People = new Map();

/** The filters that all lists of the company share. One that the server refuses is taken back. */
export function CompanyBar({ base: { ctx, boot }, company, quiet, read: { invalid, status }, people = NOBODY }: Props) {
  const { filters, dispatch, multi, tiers } = company;
  const [request, setRequest] = useState(0);
  const { value: server, loading } = usePharmacyFilters(request);
  const brands = useMemo(
    () => boot?.employee.brands.map(({ id, name }) => ({ value: id, label: pick(name, ctx.lang) })) ?? [],
    [boot, ctx.lang],
  );
  useEffect(() => {
    if (invalid.length > 0) dispatch({ type: 'refused', fields: invalid, allowed: brands.map(({ value }) => value) });
    else if (status === 'not_found') dispatch({ type: 'gone' });
  }, [invalid, status, brands, dispatch]);
  const who = useMemo(() => whoOptions(ctx, { tiers, server, people, reps: [] }), [ctx, tiers, server, people]);
  return (
    <CompanyFilterBar
      ctx={ctx}
      screen={quiet ? 'pharmacies' : 'opportunities'}
      filters={filters}
      dispatch={dispatch}
      brands={brands}
      who={who}
      multi={multi}
      loading={loading}
      onSheet={() => setRequest(request + 1)}
      noDate={quiet}
      quiet={quiet}
    />
  );
}
