/*
 * Joins the bootstrap and the stored items into the one snapshot that both directory screens read
 * through the hook.
 */
import { realReadPorts } from '@/core/feature/readPorts';
import { createSnapshotSource } from '@/core/feature/snapshotSource';
import { useSnapshot } from '@/core/feature/useSnapshot';

import { parsePeople } from '../../colleagues';
import { parseDirectoryBootstrap } from '../../served';

const directorySource = createSnapshotSource(realReadPorts, {
  parse: parseDirectoryBootstrap,
  // A bootstrap without a directory names no collection, and lists() then answers served: false,
  // on which the screens redirect to "/".
  collections: ({ directory }) => (directory ? ['directory'] : []),
  lists(boot, owner) {
    if (!boot?.directory) return { served: false, people: [], lastPulledAt: null };
    const people = parsePeople(realReadPorts.listVaultItems('directory', owner));
    return { served: true, people, lastPulledAt: realReadPorts.lastPulledAt('directory') };
  },
  pullMustWork: true,
});

export const useDirectory = () => useSnapshot('directory', directorySource, null);
