import { collectionsRead } from '../data/apiPaths';
import { useSocialRead } from '../data/useSocialRead';
import { parseCollections } from './data/collection';

/** Those of one brand; without a brand nothing is read. */
export const useCollections = (brandId: string | null) =>
  useSocialRead(brandId && collectionsRead(brandId), parseCollections);
