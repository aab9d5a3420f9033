import { useT } from '@/core/lang/useT';

import { usePoHome } from '../data/session';
import { PoFrame } from '../kit/PoFrame';
import { QuietLine } from '../kit/Section';
import { usePoNav } from '../kit/usePoCtx';
import { poMay } from '../model/rights';
import { NewTaskBody } from './create/NewTaskBody';

export function NewTaskScreen({ po }: { po?: string }) {
  const t = useT();
  const nav = usePoNav();
  return (
    <PoFrame title={t('po.nt_title')}>
      {poMay(usePoHome(), 'tasks.create') ? (
        <NewTaskBody preset={po} onCreated={nav.replace} />
      ) : (
        <QuietLine text={t('po.err_cant_create')} />
      )}
    </PoFrame>
  );
}
