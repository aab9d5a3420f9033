import { useMemo } from 'react';

import { useNearbyClients } from '../../clientbook/nearbyClients';
import { useSpecialities } from '../../clientbook/pickLists';

/** The most that the server gives: the filters work on what came. */
const LIMIT = 200;

/** The clients of My Day's list. Their specialities come in Arabic, and get their English names where there are some. */
export function useListedClients(search: string, areas: readonly string[], arabic: boolean) {
  const { data, isError, isPlaceholderData, refetch } = useNearbyClients({ search, limit: LIMIT, areas });
  const { data: specialities } = useSpecialities(!arabic);
  const clients = useMemo(() => {
    if (arabic || !specialities) return data;
    const english = new Map(specialities.map(({ ar, en }) => [ar, en]));
    return data?.map((client) =>
      Object.assign({}, client, { speciality: english.get(client.speciality?.trim() ?? '') || client.speciality }),
    );
  }, [data, specialities, arabic]);
  return { clients, isError, isPlaceholderData, refetch };
}
