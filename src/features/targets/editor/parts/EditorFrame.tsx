import type { ReactNode } from 'react';
import { View } from 'react-native';

import { originHref } from '@/core/nav/originTab';
import { TARGETS_PATH } from '@/features/sales/links';
import type { SalesBase } from '@/features/sales/useSalesBase';
import { LeaveHome } from '@/ui/page/guard/LeaveHome';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { Loading } from '@/ui/read/Loading';
import type { ReadFace } from '@/ui/read/ReadBody';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { NotFoundCard } from '@/ui/status/NotFoundCard';
import { OfflineEmpty } from '@/ui/status/OfflineEmpty';
import { Toast } from '@/ui/status/Toast';

import { endTyping } from '../../kit/endTyping';
import type { TargetEditorView } from '../model/editorVM';

interface Props {
  base: Pick<SalesBase, 'ctx' | 'nav'>;
  read: ReadFace;
  mayEdit: boolean;
  /** Null until there is something to edit. */
  vm: TargetEditorView | null;
  save: { readonly busy: boolean; readonly isSaved: boolean };
  /** In place of the usual words, when the server does not have what was asked for. */
  notFound?: string;
  onSave: () => void;
  children: ReactNode;
}

const stay = () => undefined;

/** The frame of both editors: what the read has come to, and the one button. */
export function EditorFrame({ base: { ctx, nav }, read, mayEdit, vm, save, notFound, onSave, children }: Props) {
  const { busy, isSaved } = save;
  const { status, online, refresh, refreshing } = read;
  if (!mayEdit || status === 'hidden' || status === 'forbidden') return <LeaveHome to={originHref(TARGETS_PATH)} />;
  const bar = vm && (
    <StickyBar
      label={vm.cta}
      onPress={() => endTyping() || onSave()}
      disabled={!online || busy || isSaved}
      busy={busy}
      note={online ? vm.footnote : ctx.t('sales.needs_a_connection')}
      bottom={0}
    />
  );
  return (
    <>
      <TaskFrame title={vm?.title ?? ''} onBack={nav.back} backLabel={ctx.t('common.back')} bar={bar}>
        {status === 'loading' && <Loading />}
        {(status === 'offline_empty' || status === 'error') && (
          <OfflineEmpty ctx={ctx} onRetry={refresh} busy={refreshing} />
        )}
        {status === 'not_found' && (notFound ? <ErrorBanner text={notFound} /> : <NotFoundCard />)}
        {/* a change beside the "saved" would go with the page */}
        {vm && <View style={isSaved && { pointerEvents: 'none' }}>{children}</View>}
      </TaskFrame>
      <Toast text={isSaved ? ctx.t('sales.targets_saved') : null} onDone={stay} bottom={130} />
    </>
  );
}
