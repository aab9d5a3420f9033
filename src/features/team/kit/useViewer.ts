import { listOf, recordOf, textOf } from '@/core/feature/parse';
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useHeld } from '@/core/feature/useHeld';
import { useSnapshot } from '@/core/feature/useSnapshot';

function parseViewer(body: unknown) {
  const { employee, served_capabilities: capabilities } = recordOf(body);
  const { employee_id: id, is_manager: isManager } = recordOf(employee);
  const hasStructure = listOf(capabilities, textOf).includes('team.structure');
  return { id: textOf(id), isManager: isManager === true, hasStructure };
}

const source = createSnapshotSource(realReadPorts, { parse: parseViewer, collections: () => [], lists: () => ({}) });

/** Who looks at the screen; null before the first bootstrap. It outlasts the lock, and so does a form that leans on it. */
export function useViewer() {
  const { snapshot, now, online } = useSnapshot('team', source, null, { isShown: false });
  return { viewer: useHeld(snapshot.gated ? null : snapshot.data), now, online };
}
