import { useCallback, useMemo, useState } from 'react';

import { FlatChipRow } from '@/ui/form/FlatChipRow';

import { FieldPage } from '../../reading/FieldPage';
import { isManager } from '../../reading/fieldViewer';
import { useBase } from '../../reading/useBase';
import { CompanyBar } from '../../team-visits/CompanyBar';
import { tagsServed } from '../data/filters';
import { opportunitiesPath, quietOpportunitiesPath, taggedOpportunitiesPath } from '../data/opportunityPaths';
import { OPPORTUNITY_LISTS, type OpportunityList, useOpportunities } from '../data/useOpportunities';
import { areaCardVM } from '../model/areaCardVM';
import { AREA_TARGET, opportunityFilterRows } from '../model/opportunitiesVM';
import { AreaCardSheet } from '../parts/AreaCardSheet';
import { Body } from '../parts/Body';
import { Filters } from '../parts/Filters';
import { useOpenHandlers } from './handlers';
import { useCompanyList } from './useCompanyList';
import { useOpportunityFilters } from './useOpportunityFilters';
import { useOpportunityItems } from './useOpportunityItems';
import { usePharmacyOptions } from './usePharmacyOptions';

const PATHS = { direct: opportunitiesPath, quiet: quietOpportunitiesPath, tagged: taggedOpportunitiesPath } as const;

/** Where the brands can still grow: pharmacies that buy past the representatives, and those that have stopped. */
export function OpportunitiesScreen() {
  const base = useBase();
  const { ctx, nav, boot, served, viewer, level } = base;
  const [wanted, setWanted] = useState<OpportunityList>('direct');
  const [near, setNear] = useState<string | null>(null);
  const company = useCompanyList(base);

  const isOffered = {
    direct: true,
    quiet: served.pharmacies,
    tagged: tagsServed(boot) && served.pharmacies && !company,
  };
  const list = isOffered[wanted] ? wanted : 'direct';
  const { filters, takesTeam, pickBrand, pickPeople } = useOpportunityFilters(list, viewer.money);
  const { brand } = filters;
  const own = (cursor: string | null) => PATHS[list]({ brand, filters, level, cursor });
  const ofCompany = company && (list === 'direct' ? company.directPath : company.quietPath);
  const { read, pages, ...answers } = useOpportunities(list, served.opportunities ? (ofCompany ?? own) : null);
  const { direct, quiet, tagged } = answers;
  const items = useOpportunityItems(base, answers, { brand, company: company !== null });
  const held = useMemo(
    () => (direct ? { rows: opportunityFilterRows(direct), people: direct.people, server: true } : (quiet ?? tagged)),
    [direct, quiet, tagged],
  );
  const { state, loading, reload } = usePharmacyOptions(base, filters, held);
  const team = state.options.team.filter(({ value }) => takesTeam(value));

  const open = useCallback(
    (to: string) => (to.startsWith(AREA_TARGET) ? setNear(to.slice(AREA_TARGET.length)) : nav.open(to)),
    [nav],
  );
  const card = direct?.rows.find(({ kind, pharmacy_id }) => kind === 'area' && pharmacy_id === near);
  const chips = OPPORTUNITY_LISTS.filter((key) => isOffered[key]).map((key) => ({
    key,
    label: ctx.t(`field.opp_${key}`),
    selected: key === list,
  }));
  const ownFilters = isManager(viewer) && (
    <Filters
      ctx={ctx}
      state={{ ...state, options: { ...state.options, team }, tabs: false }}
      only={['team', 'rep']}
      loading={loading}
      onOpen={reload}
      onChange={pickPeople}
    />
  );
  return (
    <FieldPage
      base={base}
      needs="opportunities"
      reads={[read]}
      title={ctx.t('field.opportunities')}
      filters={chips.length > 1 && <FlatChipRow chips={chips} onSelect={setWanted} />}
    >
      <Body
        ctx={ctx}
        read={read}
        items={items}
        h={useOpenHandlers(open, pickBrand)}
        pages={{ ...pages, more: pages.failed ? ctx.t('field.page_failed') : null }}
        controls={
          company ? (
            <CompanyBar
              base={base}
              company={list === 'direct' ? company : { ...company, filters: company.quietFilters }}
              screen={list === 'direct' ? 'opportunities' : 'pharmacies'}
              read={read}
              people={held?.people}
            />
          ) : (
            ownFilters
          )
        }
      />
      <AreaCardSheet
        vm={useMemo(() => (card ? areaCardVM(ctx, card) : null), [ctx, card])}
        onClose={() => setNear(null)}
      />
    </FieldPage>
  );
}
