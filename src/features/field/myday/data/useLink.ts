import { useNav } from '@/core/feature/useNav';
import { builtLink } from '@/core/nav/builtLink';

/** A press handler for a path; undefined where this build has no page. */
export function useLink(): (path: string) => (() => void) | undefined {
  const nav = useNav();
  return (path) => (builtLink(path) ? () => nav.open(path) : undefined);
}
