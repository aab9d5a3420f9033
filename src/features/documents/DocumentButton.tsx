import { useNav } from '@/core/feature/useNav';
import { GhostButton } from '@/ui/button/GhostButton';

import { documentPath } from './links';

/** Opens a signed document. */
export function DocumentButton({ id, label }: { id: string; label: string }) {
  const { open } = useNav();
  return <GhostButton icon="doc" label={label} onPress={() => open(documentPath(id, label))} />;
}
