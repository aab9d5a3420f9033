/*
 * Shows the signed-in person's card, or a message in its place, and runs the share actions. The
 * view model decides what appears; this component holds only which window is open, the pending
 * choice and the toast. Sharing takes two steps: the sheet's choice is stored and the sheet
 * closed, and the action runs when the sheet reports that it has gone. Pressing the code on the
 * card opens the full window directly.
 */
import { Redirect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { useCtx } from '@/core/feature/useCtx';
import { useNav } from '@/core/feature/useNav';
import { useNow } from '@/core/feature/useNow';
import { clipboard } from '@/platform/clipboard/clipboard';
import { sharing } from '@/platform/share/sharing';
import { PulseCta } from '@/ui/button/PulseCta';
import { DockScrollView } from '@/ui/dock/DockScrollView';
import { PullToRefresh } from '@/ui/list/PullToRefresh';
import { PulseCard } from '@/ui/list/PulseCard';
import { Row } from '@/ui/list/Row';
import { MessageCard } from '@/ui/looks/collect/MessageCard';
import { TitleBar } from '@/ui/page/TitleBar';
import { Frame } from '@/ui/read/Frame';
import { FreshLine } from '@/ui/status/FreshLine';
import { OfflineClaim } from '@/ui/status/OfflineClaim';
import { StatusBanner } from '@/ui/status/StatusBanner';
import { Toast } from '@/ui/status/Toast';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { useCard } from '../data/useCard';
import { cardScreenVM } from '../model/cardVM';
import { DigitalCard } from '../parts/DigitalCard';
import { FullQr } from '../parts/FullQr';
import { type ShareChoice, ShareSheet } from '../parts/ShareSheet';

export function CardScreen() {
  const { snapshot, online, fetch, refresh } = useCard();
  const ctx = useCtx(useNow());
  const nav = useNav();
  // One value for both windows, so the sheet and the full code cannot be asked for together.
  const [open, setOpen] = useState<'sheet' | 'code' | null>(null);
  // A ref, since nothing on screen depends on it and act must read the latest choice after the
  // sheet has closed.
  const chosen = useRef<ShareChoice | null>(null);
  const [toast, setToast] = useState<string | null>(null);
  const clearToast = useCallback(() => setToast(null), []);

  // These returns stay below the hooks, which React needs in the same order at every render. A
  // gated snapshot draws nothing and does not redirect, even if it is also not served.
  if (snapshot.gated) return null;
  if (!snapshot.served) return <Redirect href="/" />;
  const { t } = ctx;
  const vm = cardScreenVM(ctx, { saved: snapshot.saved, team: snapshot.boot?.team ?? null, online, fetch });
  // Null in every state but the card, so when the card expires or goes, the share sheet and the
  // full code leave the tree with it.
  const qr = vm.state === 'card' ? vm.card.qr : null;

  function choose(choice: ShareChoice): void {
    chosen.current = choice;
    setOpen(null);
  }

  /** Once the sheet is gone: it would hide a toast, and must not overlap another window. */
  async function act(link: string): Promise<void> {
    // Read and cleared at once: a later closing without a choice then finds null and does nothing,
    // instead of repeating the last action.
    const choice = chosen.current;
    chosen.current = null;
    if (choice === 'show') setOpen('code');
    if (choice === 'copy') setToast(t((await clipboard.write(link)) ? 'card.link_copied' : 'card.couldnt_copy_link'));
    if (choice === 'send') {
      // A rejected share ends in a toast, so the promise that the sheet's callback drops does not
      // fail unhandled here.
      await sharing.shareText(t('card.share_message', { link })).catch(() => setToast(t('card.couldnt_open_sharing')));
    }
  }

  // The share sheet stays mounted while there is a code, hidden by visible, so that it can finish
  // closing and call onClosed. The full code is mounted only while it is open.
  return (
    <Frame>
      <DockScrollView refreshControl={<PullToRefresh />}>
        <TitleBar title={t('card.my_digital_card')} onBack={() => nav.back()} backLabel={t('common.back')} />
        {vm.state === 'card' ? (
          <View style={styles.body}>
            {vm.status && <OfflineClaim />}
            {vm.status && <StatusBanner variant="offline" text={vm.status} />}
            <DigitalCard vm={vm.card} onQr={() => setOpen('code')} />
            {vm.saved && <FreshLine {...vm.saved} />}
            {qr && <PulseCta icon="share" label={t('card.share_my_card')} onPress={() => setOpen('sheet')} />}
            {qr && !online && <Caption text={t('card.sharing_sends_the_link_only_the')} />}
            {qr && (
              <PulseCard>
                <Row
                  tile="green"
                  icon="shield"
                  title={t('card.what_someone_sees_when_they_scan')}
                  meta={t('card.your_existing_public_page_in_tarvos')}
                  metaLines={0}
                  chevron={false}
                  alignTop
                />
              </PulseCard>
            )}
            <Caption text={t('card.it_renews_on_its_own_while')} />
          </View>
        ) : (
          <MessageCard {...vm.message} onAction={refresh} />
        )}
      </DockScrollView>
      {qr && (
        <ShareSheet
          visible={open === 'sheet'}
          linkText={qr.linkText}
          onChoose={choose}
          onClose={() => setOpen(null)}
          onClosed={() => void act(qr.link)}
        />
      )}
      {qr && open === 'code' && <FullQr qr={qr} onClose={() => setOpen(null)} />}
      <Toast text={toast} onDone={clearToast} />
    </Frame>
  );
}

const Caption = ({ text }: { text: string }) => (
  <Text variant="caption" style={styles.caption}>
    {text}
  </Text>
);

const styles = StyleSheet.create({
  body: { gap: 12 },
  caption: { color: tokens.textColors.secondary, textAlign: 'center' },
});
