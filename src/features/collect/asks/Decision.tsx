/*
 * Offers the actions open to the user on a waiting request. Withdrawing asks for confirmation and
 * then writes directly, while deciding opens a sheet that the caller supplies through `children`
 * and that does its own writing. The notice above the buttons therefore belongs to the withdrawal.
 */
import { Fragment, type ReactNode } from 'react';

import { ask } from '@/core/feature/ask';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { InFooter } from '@/ui/looks/collect/InFooter';

import { collectWrites, type RequestKind } from '../data/collectWrites';
import type { SheetProps } from '../kit/Shell';
import { useCollect } from '../kit/useCollect';
import { useRequestWrite } from '../kit/useCollectWrite';
import { useSheet } from '../kit/useSheet';

interface Props {
  kind: RequestKind;
  id: number;
  /**
   * The two rights are independent: both buttons may show, or neither.
   */
  rights: { readonly can_decide: boolean; readonly can_withdraw: boolean };
  /** The sheet in which it is decided. */
  children: (sheet: SheetProps) => ReactNode;
}

/** The footer of a request that waits: its decider decides, and whoever asked may withdraw. */
export function Decision({ kind, id, rights, children }: Props) {
  const { t } = useCollect();
  // There is nothing to pick between, so `true` merely says that the sheet is open. The fragment
  // takes the sheet's key, and a changed key mounts the sheet afresh, without its earlier input.
  const sheet = useSheet<true>();
  const write = useRequestWrite(rights);
  async function withdraw(): Promise<void> {
    const buttons = [
      { key: 'keep', label: t('collect.cancel'), style: 'cancel' },
      { key: 'withdraw', label: t('collect.withdraw'), style: 'destructive' },
    ] as const;
    // Any answer but `withdraw`, including keeping the request, sends nothing.
    if ((await ask({ title: t('collect.withdraw_ask'), buttons })) === 'withdraw')
      await write.send(collectWrites.withdraw(kind, id));
  }
  return (
    <>
      {write.notice && <ErrorLine text={write.notice} />}
      {rights.can_withdraw && (
        <GhostButton danger label={t('collect.withdraw')} disabled={write.busy} onPress={() => void withdraw()} />
      )}
      {rights.can_decide && (
        <InFooter>
          <PulseCta label={t('collect.decide')} onPress={() => sheet.open(true)} />
        </InFooter>
      )}
      {sheet.which && <Fragment key={sheet.key}>{children(sheet.props)}</Fragment>}
    </>
  );
}
