/*
 * Ties one company list to its filter bar. It builds the brand options from `boot` and the person
 * options from the server's answer, with the list's own people as a reserve, and hands both down
 * with the filters in force. In the other direction it watches the list's read and turns a refusal
 * into an action on the shared filters.
 */
import { useEffect, useMemo, useState } from 'react';

import type { ReadState } from '@/core/feature/usePathRead';
import { pick } from '@/core/format/names';

import type { People } from '../reading/tiers';
import type { Base } from '../reading/useBase';
import { usePharmacyFilters } from '../reading/usePharmacyFilters';
import { CompanyFilterBar } from './CompanyFilterBar';
import type { CompanyAction, CompanyFilters, CompanyScreen } from './companyFilters';
import type { TeamRepRow } from './data/teamVisitsSummary';
import { whoOptions } from './whoOptions';

interface Props {
  base: Base;
  company: {
    readonly filters: CompanyFilters;
    readonly dispatch: (action: CompanyAction) => void;
    readonly multi: boolean;
    readonly tiers: boolean;
  };
  screen: CompanyScreen;
  read: Pick<ReadState, 'invalid' | 'status'>;
  /** These two are the list's own, for when the server's options are missing. */
  people: People | undefined;
  reps?: readonly Pick<TeamRepRow, 'employee_id' | 'name'>[];
}

/**
 * One shared map, so a missing `people` is the same object on every render and does not make `who`
 * compute again.
 */
const NOBODY: People = new Map();

/** The filters that all lists of the company share. One that the server refuses is taken back. */
export function CompanyBar({ base: { ctx, boot }, company, screen, read, people = NOBODY, reps }: Props) {
  const { filters, dispatch, multi, tiers } = company;
  const { invalid, status } = read;
  // Goes up by one with each call of `onSheet`, and is what the read of the options below is keyed
  // on.
  const [request, setRequest] = useState(0);
  const { value: server, loading } = usePharmacyFilters(request);
  const brands = useMemo(
    () => boot?.employee.brands.map(({ id, name }) => ({ value: id, label: pick(name, ctx.lang) })) ?? [],
    [boot, ctx.lang],
  );
  // Refused fields come before the status, so one run sends one action at most. Without `boot` the
  // allowed list is empty, and a `not_allowed` refusal then clears the brands.
  useEffect(() => {
    if (invalid.length > 0) dispatch({ type: 'refused', fields: invalid, allowed: brands.map(({ value }) => value) });
    else if (status === 'not_found') dispatch({ type: 'gone' });
  }, [invalid, status, brands, dispatch]);
  const who = useMemo(() => {
    const own = reps?.map(({ employee_id: id, name }) => ({ id, name })) ?? [];
    return whoOptions(ctx, { tiers, server, people, reps: own });
  }, [ctx, tiers, server, people, reps]);
  // the quiet pharmacies have no days, and take one brand only
  const quiet = screen === 'pharmacies';
  return (
    <CompanyFilterBar
      ctx={ctx}
      screen={screen}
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
