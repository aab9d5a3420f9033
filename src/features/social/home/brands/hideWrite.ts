import { hidePath } from '../../data/apiPaths';
import { plainWrite } from '../../data/plainWrite';
import type { SocialSource } from '../../data/socialSource';

/** Hides a brand, or shows it again, for this employee alone. */
export const hideWrite = (source: SocialSource, brandId: string, hidden: boolean) =>
  plainWrite(source, hidden ? 'POST' : 'DELETE', hidePath(brandId));
