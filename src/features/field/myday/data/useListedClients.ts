import { useMemo } from 'react';

import { useNearbyClients } from '../../clientbook/nearbyClients';
import { useSpecialityText } from '../../clientbook/useSpecialityName';

/** The most that the server gives: the filters work on what came. */
const LIMIT = 200;

/** The clients of My Day's list, with their specialities in the language of the app. */
export function useListedClients(search: string, areas: readonly string[]) {
  const { data, isError, isPlaceholderData, refetch } = useNearbyClients({ search, limit: LIMIT, areas });
  const specialityText = useSpecialityText();
  const clients = useMemo(
    () => data?.map((client) => Object.assign({}, client, { speciality: specialityText(client.speciality) })),
    [data, specialityText],
  );
  return { clients, isError, isPlaceholderData, refetch };
}
