import { useState } from 'react';
import { Image } from 'react-native';

import { useSend } from '@/core/feature/useSend';
import type { TextKey } from '@/core/lang/i18n';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { ErrorLine } from '@/ui/form/ErrorLine';
import { CardRow } from '@/ui/looks/collect/CardRow';
import { Loading } from '@/ui/looks/collect/Loading';
import { Note } from '@/ui/status/Note';

import { Meta, Title } from '../kit/captions';
import { Choice } from '../kit/Choice';
import { Column } from '../kit/layout';
import { ALWAYS_READY, Page } from '../kit/Page';
import { useCollect } from '../kit/useCollect';
import { bitmapPreviewUri } from './bitmapPreviewUri';
import { sampleReceipt } from './sampleReceipt';
import { loadPrinter, type SavedPrinter, savePrinter } from './savedPrinter';
import { bleAvailable, discoverLink, errorKey, type FoundPrinter } from './transport';
import { useBtPrint } from './useBtPrint';
import { useScan } from './useScan';

export function CollectPrinterScreen() {
  const { t } = useCollect();
  const { host, render, print } = useBtPrint();
  const { busy, run } = useSend();
  const [printer, setPrinter] = useState(loadPrinter);
  const [message, setMessage] = useState<{ ok: boolean; text: string } | null>(null);
  const [preview, setPreview] = useState<{ uri: string; ratio: number } | null>(null);
  const [progress, setProgress] = useState<number | null>(null);
  const fail = (key: TextKey) => setMessage({ ok: false, text: t(key) });
  const scan = useScan((error) => fail(errorKey(error)));

  function keep(next: SavedPrinter | null): void {
    savePrinter(next);
    setPrinter(next);
    setPreview(null);
  }
  // a print saves the record that it began with, so nothing is changed meanwhile
  const change = (to: Partial<SavedPrinter>) => printer && !busy && keep({ ...printer, ...to });

  function step(work: () => Promise<void>, keyOf = errorKey): void {
    setMessage(null);
    void run(() => work().finally(() => setProgress(null))).catch((error: unknown) => fail(keyOf(error)));
  }
  async function pair({ id, name }: FoundPrinter): Promise<void> {
    await scan.stop();
    keep({ paper: 80, mode: 'raster', ...printer, id, name, link: await discoverLink(id) });
    scan.clear();
    setMessage({ ok: true, text: t('collect.printer_saved', { name }) });
  }
  async function showPreview(): Promise<void> {
    const bitmap = await render(sampleReceipt(), printer?.paper ?? 80);
    setPreview({ uri: bitmapPreviewUri(bitmap), ratio: bitmap.width / bitmap.height });
  }
  async function printTest(on: SavedPrinter): Promise<void> {
    setProgress(0);
    await print(sampleReceipt(), on, setProgress);
    setPrinter(loadPrinter());
    setMessage({ ok: true, text: t('collect.printer_test_sent') });
  }
  function search(): void {
    setMessage(null);
    scan.start();
  }

  const body = () => (
    <>
      <CardRow>
        {printer ? (
          <Column>
            <Title text={printer.name} />
            <Meta text={t('collect.printer_paper')} />
            <Choice
              label={t('collect.printer_paper')}
              values={['58', '80']}
              value={String(printer.paper)}
              textOf={(n) => t('collect.printer_mm', { n })}
              onChange={(mm) => change({ paper: mm === '58' ? 58 : 80 })}
            />
            <Meta text={t('collect.printer_mode')} />
            <Choice
              label={t('collect.printer_mode')}
              values={['raster', 'column']}
              value={printer.mode}
              textOf={(mode) => t(`collect.printer_${mode}`)}
              onChange={(mode) => change({ mode })}
            />
            <PulseCta
              icon="print"
              label={t('collect.printer_test')}
              busy={progress !== null}
              disabled={busy}
              onPress={() => step(() => printTest(printer))}
            />
            {progress !== null && <Meta text={t('collect.printer_sending', { n: `${progress}%` })} />}
          </Column>
        ) : (
          <Meta text={t(bleAvailable() ? 'collect.printer_none' : 'collect.printer_unavailable')} />
        )}
      </CardRow>
      {message && (message.ok ? <Note text={message.text} /> : <ErrorLine text={message.text} />)}
      {bleAvailable() && (
        <GhostButton
          icon="search"
          label={t(scan.isScanning ? 'collect.printer_searching' : 'collect.printer_search')}
          disabled={busy || scan.isScanning}
          onPress={search}
        />
      )}
      {scan.found?.length === 0 && !scan.isScanning && <Meta text={t('collect.printer_nothing_found')} />}
      {scan.found?.map((found) => (
        <CardRow key={found.id} label={found.name} onPress={() => step(() => pair(found))}>
          <Title text={found.name} />
        </CardRow>
      ))}
      <GhostButton
        icon="eye"
        label={t('collect.printer_preview')}
        disabled={busy}
        onPress={() => step(showPreview, () => 'collect.err_generic')}
      />
      {busy && progress === null && <Loading />}
      {preview && (
        <Image
          accessibilityLabel={t('collect.printer_preview')}
          source={{ uri: preview.uri }}
          style={{ width: '100%', aspectRatio: preview.ratio }}
        />
      )}
      {printer && <GhostButton danger label={t('collect.printer_forget')} disabled={busy} onPress={() => keep(null)} />}
    </>
  );
  return (
    <>
      <Page title={t('collect.printer_title')} query={ALWAYS_READY}>
        {body}
      </Page>
      {host}
    </>
  );
}
