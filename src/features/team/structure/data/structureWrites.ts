/*
 * Describes the two writes of the team structure, a move and its undo, as plain data for a sender
 * to carry out. Both post to a path below STRUCTURE_API, the address that the read uses too.
 */
import type { OnlineWrite } from '@/core/feature/onlineWrite';

import type { MoveMode } from './parseStructure';

export const STRUCTURE_API = '/team-rules/structure';

const write = (action: string, body: object): OnlineWrite => ({
  method: 'POST',
  path: `${STRUCTURE_API}/${action}`,
  body,
  repeat: 'harmless',
});

export const structureWrites = {
  move: (employee_id: string, manager_id: string, mode: MoveMode) => write('move', { employee_id, manager_id, mode }),
  undo: (batch_id: string) => write('undo', { batch_id }),
};
