import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';

import { writeNow } from '../../kit/writeNow';
import { type MoveMode, parseStructure } from './parseStructure';

const STRUCTURE_API = '/team-rules/structure';
const STRUCTURE_MOVE_API = '/team-rules/structure/move';
const STRUCTURE_UNDO_API = '/team-rules/structure/undo';

const load = async () => parseStructure(await realReadPorts.request('GET', STRUCTURE_API));

export function useTeamStructureRead() {
  const read = useScreenRead(load);
  const write = writeNow(parseStructure, read.put);
  return {
    ...read,
    move: (person: string, manager: string, mode: MoveMode) =>
      write('POST', STRUCTURE_MOVE_API, { employee_id: person, manager_id: manager, mode }),
    undo: (batch: string) => write('POST', STRUCTURE_UNDO_API, { batch_id: batch }),
  };
}
