import { useEffect, useState } from 'react';

import type { HubOffer } from '@/core/feature/area';
import { useCtx } from '@/core/feature/useCtx';
import { useNow } from '@/core/feature/useNow';
import { frames } from '@/platform/frames/frames';

import { useAreas } from './model/useAreas';
import { QuickIcons } from './shortcuts/QuickIcons';
import { useShortcutsAmong } from './useHomeShortcuts';

const NONE: readonly HubOffer[] = [];

/** The areas are asked after the first frame: their hooks load their code and read their stores. */
export function TodayShortcuts() {
  const [isDrawn, setDrawn] = useState(false);
  const [areas, setAreas] = useState(NONE);
  useEffect(() => frames.next(() => frames.idle(() => setDrawn(true))), []);
  return (
    <>
      <QuickIcons view={useShortcutsAmong(areas)} />
      {isDrawn && <AskAreas onAnswer={setAreas} />}
    </>
  );
}

function AskAreas({ onAnswer }: { onAnswer: (areas: readonly HubOffer[]) => void }) {
  const areas = useAreas(useCtx(useNow()));
  useEffect(() => onAnswer(areas), [areas, onAnswer]);
  return null;
}
