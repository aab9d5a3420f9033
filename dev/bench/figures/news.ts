/*
 * Times a feed of 2,000 posts from the vault to its first cells, once with a source just made and
 * once more with nothing changed. The vault is filled a single time; each round builds new ports,
 * paths and a source over it, so the gap between the two figures is what the source and the models
 * keep from the first read.
 */
import { fakeReadPorts } from '@/core/feature/testing/fakePorts';
import { viewContext } from '@/core/format/viewContext';
import { createVaultItems } from '@/core/storage/vaultItems';
import { createNewsPaths } from '@/features/news/data/newsPaths';
import { createNewsSource } from '@/features/news/data/newsSource';
import { companyCells, feedGroups, visiblePosts } from '@/features/news/model/feedVM';
import { installAreas } from '@/shell/areas';

import { type Figure, median, openVault, pair, timeOf } from '../measure';

const body = { employee: { employee_id: '7' }, served_collections: ['news'] };

/**
 * Takes the index second, as Array.from passes it. Posts 0, 3, 6 and so on are meetings, held on
 * the day they were published.
 */
function post(_: unknown, n: number) {
  const at = new Date(Date.now() - n * 3_600_000).toISOString();
  const meeting = n % 3 === 0 ? { date: at.slice(0, 10), start_time: '10:00', place: 'القاعة' } : null;
  const data = { kind: meeting ? 'meeting' : 'announcement', title: { ar: `خبر ${n}` }, published_at: at, meeting };
  return { id: `n${n}`, version: 1, updated_at: at, data };
}

/** From the vault to the texts of the first rows: in a process that has just started, and once more. */
export async function figures(): Promise<Figure[]> {
  installAreas();
  const vault = await openVault();
  createVaultItems(vault).upsertVaultItems('news', Array.from({ length: 2000 }, post), '7');
  const [first, again]: [number[], number[]] = [[], []];
  for (let round = 0; round < 25; round++) {
    // The owner must be the '7' under which the posts were stored.
    const ports = fakeReadPorts({ body, owner: () => '7', listVaultItems: createVaultItems(vault).listVaultItems });
    const source = createNewsSource(ports, createNewsPaths(ports));
    // Grouping and cell texts are part of the time; the result is dropped.
    const show = () => {
      const snapshot = source.read();
      if (snapshot.gated || !snapshot.data) throw new Error('nothing to show');
      const groups = feedGroups(visiblePosts(snapshot.posts, snapshot.local), Date.now());
      companyCells(viewContext(Date.now()), { groups, outbox: snapshot.outbox, boot: snapshot.data, limit: 30 });
    };
    first.push(timeOf(show));
    // Must directly follow the first call on the same source to count as unchanged.
    again.push(timeOf(show));
  }
  return pair('ms', ['read a feed of 2,000', 'read it again, unchanged'], [median(first), median(again)]);
}
