import { useRef, useState } from 'react';

import { useT } from '@/core/lang/useT';
import { PulseIcon } from '@/ui/icon/PulseIcon';
import { tokens } from '@/ui/theme/tokens';

import { usePoHome } from '../data/session';
import { Chip } from '../kit/Chip';
import { PoSheet } from '../kit/PoSheet';
import { usePoNav } from '../kit/usePoCtx';
import { poMay } from '../model/rights';
import { NewTaskBody } from './create/NewTaskBody';

/** The button with its sheet, so that it works wherever it stands. `preset` is the id of an order. */
export function NewTaskButton({ preset }: { preset?: string }) {
  const t = useT();
  const { open } = usePoNav();
  const [isOpen, setIsOpen] = useState(false);
  const created = useRef<string | null>(null);
  if (!poMay(usePoHome(), 'tasks.create')) return null;

  function onCreated(path: string | null): void {
    created.current = path;
    setIsOpen(false);
  }
  function onClosed(): void {
    if (created.current) open(created.current);
    created.current = null;
  }
  return (
    <>
      <Chip
        label={t('po.nt_title')}
        before={<PulseIcon name="plus" size={16} color={tokens.textColors.redInk} />}
        onPress={() => setIsOpen(true)}
      />
      <PoSheet visible={isOpen} title={t('po.nt_title')} onClose={() => setIsOpen(false)} onClosed={onClosed}>
        <NewTaskBody preset={preset} onCreated={onCreated} />
      </PoSheet>
    </>
  );
}
