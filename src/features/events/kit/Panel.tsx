import type { PropsWithChildren } from 'react';

import { PulseCard } from '@/ui/list/PulseCard';

const INSIDE = { gap: 12, padding: 14 };

/** A card with room around and between its parts. */
export const Panel = ({ children }: PropsWithChildren) => <PulseCard style={INSIDE}>{children}</PulseCard>;
