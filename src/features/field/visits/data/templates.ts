import { type JsonRecord, listOf, membersOf, numberOf, textOf } from '@/core/feature/parse';
import { useQueryRead } from '@/core/feature/useQueryRead';
import { useAuthStore } from '@/core/session/sessionStore';

import { useFieldUser } from '../../base/fieldUser';
import { readRows } from '../../base/hosted';

const SELECT =
  'id,name,client_type,speciality,brand_scope,suggested_products,talking_points,suggested_samples,note_skeleton,target_duration_min,checklist,sort_order';

const templateOf = (row: JsonRecord) => ({
  ...membersOf(row, textOf, ['name', 'client_type', 'speciality', 'note_skeleton']),
  ...membersOf(row, (list) => listOf(list, textOf), [
    'brand_scope',
    'suggested_products',
    'talking_points',
    'suggested_samples',
    'checklist',
  ]),
  target_duration_min: numberOf(row['target_duration_min']),
  sort_order: numberOf(row['sort_order']) ?? 0,
});
export type VisitTemplate = ReturnType<typeof templateOf>;

const specificity = ({ client_type: type, speciality }: VisitTemplate): number =>
  type === 'any' ? 2 : speciality ? 0 : 1;

/** Somebody without brands keeps every template. */
export function bestTemplate(
  templates: readonly VisitTemplate[],
  speciality: unknown,
  brandIds: readonly string[],
): VisitTemplate | null {
  const isForUser = ({ brand_scope: scope }: VisitTemplate) =>
    scope.length === 0 || brandIds.length === 0 || scope.some((id) => brandIds.includes(id));
  const fitting = templates.filter((each) => (!each.speciality || each.speciality === speciality) && isForUser(each));
  return fitting.toSorted((a, b) => specificity(a) - specificity(b) || b.sort_order - a.sort_order)[0] ?? null;
}

async function fetchTemplate(clientId: string, brandIds: readonly string[]): Promise<VisitTemplate | null> {
  const [client] = await readRows('crm_clients', { select: 'id,client_type,speciality', id: `eq.${clientId}` });
  if (!client) return null;
  const types = `in.(${textOf(client['client_type']) ?? 'any'},any)`;
  const rows = await readRows('crm_visit_templates', { select: SELECT, client_type: types });
  return bestTemplate(rows.map(templateOf), client['speciality'], brandIds);
}

export function useMatchingTemplate(clientId: string) {
  const { id, enabled } = useFieldUser();
  const brandIds = useAuthStore(({ brands }) => brands).map((brand) => brand.id);
  const queryKey = ['crm-visit-template-match', clientId, id, brandIds.join(',')];
  return useQueryRead({ queryKey, queryFn: () => fetchTemplate(clientId, brandIds), enabled, staleTime: 300_000 });
}
