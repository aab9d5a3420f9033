/*
 * Opens one document by its id inside the enclave. If the id is in the local snapshot, a viewer
 * opens it and shows an image, a PDF or a message. If not, the server is asked, and the page tells
 * how that went. A read that brings the document into the snapshot switches the page over to the
 * viewer by itself. All wording and the choice of message come from the view model.
 */
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import type { ViewContext } from '@/core/format/viewContext';
import { routeTo } from '@/ui/page/routeTo';
import { PdfView } from '@/ui/paper/PdfView';
import { Note } from '@/ui/status/Note';

import { Enclave } from '../../enclave/Enclave';
import { EnclavePage, EnclaveScroll } from '../../enclave/EnclavePage';
import { StateMessage } from '../../enclave/StateMessage';
import { type EmployeeDocument, useDocuments } from '../data/documentsSource';
import { useOpenedDocument } from '../data/useOpenedDocument';
import { viewerMessage, viewerVM } from '../model/viewerVM';
import { ImageView } from '../parts/ImageView';
import { PageBar } from '../parts/PageBar';

export const DocumentRoute = routeTo(({ id }) => (
  <Enclave entry="documents" name="document">
    <DocumentScreen id={id} />
  </Enclave>
));

/** Shows a document inside the app, and hands it to no other. */
function DocumentScreen({ id }: { id: string }) {
  const documents = useDocuments();
  const { snapshot, now, online } = documents;
  const ctx = useCtx(now);
  // A gated snapshot has no documents to search, so nothing is drawn.
  if (snapshot.gated) return null;
  // Looked up on each render, so a document that a refresh adds or removes changes the branch
  // below.
  const document = snapshot.documents.find((each) => each.id === id);
  if (document)
    return (
      <Viewer ctx={ctx} document={document} online={online} onPhone={snapshot.files.get(id)?.state === 'complete'} />
    );
  // The key changes with the connection, which mounts the component again and so runs its request
  // once more. Without it, someone who opened the page offline would stay on the first answer.
  return <Missing key={String(online)} ctx={ctx} {...documents} />;
}

type MissingProps = Pick<ReturnType<typeof useDocuments>, 'fetch' | 'online' | 'refresh'> & { ctx: ViewContext };

/** A notification comes before its document, so the server is asked before anything is said. Made anew when the line is back. */
function Missing({ ctx, fetch, online, refresh }: MissingProps) {
  const nav = useNav();
  // Lets the effect below call the current refresh without listing it as a dependency; a refresh
  // that changes identity would otherwise start another request.
  const ask = useEffectEvent(refresh);
  useLayoutEffect(() => ask(), []); // before "missing" could be seen
  // A read error counts as a failure only while online; offline the page says that the document
  // opens when the connection is back. Without an error this is false and falls through to
  // missing.
  const failed = fetch === 'error' && (online ? 'failed' : 'opens_online');
  // A running read comes first, so a retry shows opening again, not the old error.
  const state = fetch === 'in_flight' ? 'opening' : failed || 'missing';
  return (
    <EnclavePage title={ctx.t('common.documents')}>
      <EnclaveScroll>
        <StateMessage message={viewerMessage(ctx, state)} onBack={() => nav.back()} onRetry={refresh} />
      </EnclaveScroll>
    </EnclavePage>
  );
}

interface Props {
  ctx: ViewContext;
  document: EmployeeDocument;
  online: boolean;
  onPhone: boolean;
}

function Viewer({ ctx, document, online, onPhone }: Props) {
  const nav = useNav();
  // The result is empty until the document has been opened. The image and PDF views report through
  // fail when they can't draw what they were given, and retry serves the message's action.
  const { result, retry, fail } = useOpenedDocument(document, online);
  // Set by the PDF view alone, so it stays null for images and they get no page bar.
  const [page, setPage] = useState<{ n: number; of: number } | null>(null);
  // A missing result is passed on as opening, which gives the viewer a message from the first
  // render.
  const vm = viewerVM(ctx, { document, state: result?.kind ?? 'opening', onPhone, page });
  // At most one of image, PDF and message fills the content area, because the view model gives no
  // message for the two open kinds. Page bar and footer stand outside that area and stay in place
  // while the content scrolls.
  return (
    <EnclavePage title={vm.title} chip={vm.chip}>
      <View style={styles.content}>
        {result?.kind === 'file' && <ImageView uri={result.copy.uri} label={vm.title} onError={fail} />}
        {result?.kind === 'bytes' && <PdfView bytes={result.bytes} onPage={setPage} onError={fail} />}
        {vm.message && (
          <EnclaveScroll>
            <StateMessage message={vm.message} onBack={() => nav.back()} onRetry={retry} />
          </EnclaveScroll>
        )}
      </View>
      {vm.pages && <PageBar {...vm.pages} />}
      {vm.footer && (
        <View style={styles.footer}>
          <Note {...vm.footer} />
        </View>
      )}
    </EnclavePage>
  );
}

const styles = StyleSheet.create({ content: { flex: 1 }, footer: { padding: 16, paddingTop: 4 } });
