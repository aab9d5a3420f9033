import type { Area } from '../area';
import { accountsOf } from './accounts';
import { brandRoutes } from './brandRoutes';
import { storeSamples, uploadRoute } from './media';
import { observancesRoute } from './observances';
import { postRoutes } from './postRoutes';
import { nextOutcomes } from './posts';
import { fillPosts, seedPosts } from './samplePosts';
import { SOCIAL } from './socialRoute';
import { storyRoutes } from './storyRoutes';

/** Dina and Maryam. */
const TEAM = new Set([1025, 1045]);

/** Nothing here ever calls a platform: publishing is a matter of the server's clock. */
export const socialArea: Area = {
  name: 'social',
  assumed: { names: ['/social/*', '!/social/posts'] },
  capabilities: ({ no }) => (TEAM.has(no) ? [SOCIAL] : []),
  routes: [...postRoutes, ...brandRoutes, ...storyRoutes, uploadRoute, observancesRoute],
  seed(state) {
    storeSamples(state);
    seedPosts(state);
  },
  controls: {
    /** The platform's next answer: "failed", "slow" (never) or "delete_failed". */
    next: (state, { platform, outcome }) => void nextOutcomes(state).set(platform, outcome),
    account: (state, { brand, platform, on }) => void accountsOf(state).get(brand)?.[on ? 'add' : 'delete'](platform),
    fill: (state, { count = 100, days = 20 }) => fillPosts(state, Number(count), Number(days)),
  },
};
