/*
 * Fetches the team structure, parses it and hands that load to the shared screen read.
 */
import { realReadPorts } from '@/core/feature/readPorts';
import { useScreenRead } from '@/core/feature/useScreenRead';

import { parseStructure } from './parseStructure';
import { STRUCTURE_API } from './structureWrites';

/**
 * Stands outside the hook, so that useScreenRead gets the same function at each render.
 */
const load = async () => parseStructure(await realReadPorts.request('GET', STRUCTURE_API));

export const useTeamStructureRead = () => useScreenRead(load);
