import { usePendingAreaRequests } from '../../clientbook/areas';
import { useClientChanges } from '../../clientbook/clientChanges';

/** `waiting` for the employee's decision, and the employee's own that are `pending` with somebody else. */
export function useWaitingChanges(): { waiting: number; pending: number } {
  const { data: changes } = useClientChanges();
  const { data: areas } = usePendingAreaRequests();
  return {
    waiting: (changes?.waiting.length ?? 0) + (changes?.waiting_clients.length ?? 0) + (areas?.length ?? 0),
    pending: changes?.mine.filter(({ status }) => status === 'pending').length ?? 0,
  };
}
