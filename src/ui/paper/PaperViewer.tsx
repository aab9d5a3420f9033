import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import { getWebView } from '@/platform/web-view/getWebView';
import { LOCKED_PAGE } from '@/platform/web-view/lockedPage';
import type { PageRequest, PageView } from '@/platform/web-view/port';
import { ModalSafeArea } from '@/ui/page/ModalSafeArea';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { FullWindow } from './FullWindow';

export interface PaperViewerProps {
  html: string;
  /** Never throws. */
  onShare: () => Promise<'shared' | 'failed'>;
  labels: { readonly close: string; readonly share: string; readonly failed: string };
  onClose: () => void;
}

const staysOnPaper = ({ url }: PageRequest): boolean => url === 'about:blank' || url.startsWith('data:');

/** Shows a paper before it is shared. */
export function PaperViewer(props: PaperViewerProps) {
  const [WebView] = useState(getWebView);
  return WebView ? <Preview {...props} WebView={WebView} /> : <ShareAtOnce {...props} />;
}

/** A phone that shows no pages still shares them. */
function ShareAtOnce({ onShare, onClose }: PaperViewerProps) {
  const share = useEffectEvent(() => onShare().finally(onClose));
  useEffect(() => void share(), []);
  return null;
}

function Preview({ html, onShare, labels, onClose, WebView }: PaperViewerProps & { WebView: PageView }) {
  const [busy, setBusy] = useState(false);
  const [failed, setFailed] = useState(false);

  async function share(): Promise<void> {
    setBusy(true);
    setFailed(false);
    setFailed((await onShare()) === 'failed');
    setBusy(false);
  }
  return (
    <FullWindow label={labels.share} onClose={onClose}>
      <ModalSafeArea style={styles.screen}>
        <View style={styles.actions}>
          <Button label={labels.close} onPress={onClose} />
          <Button label={labels.share} primary busy={busy} onPress={() => void share()} />
        </View>
        {failed && (
          <Text variant="meta" accessibilityRole="alert" style={styles.failed}>
            {labels.failed}
          </Text>
        )}
        <View style={styles.paper}>
          <WebView
            {...LOCKED_PAGE}
            source={{ html, baseUrl: 'about:blank' }}
            originWhitelist={['about:blank']}
            javaScriptEnabled={false}
            scalesPageToFit
            textZoom={100} // as it is printed
            onShouldStartLoadWithRequest={staysOnPaper}
            style={{ flex: 1 }}
          />
        </View>
      </ModalSafeArea>
    </FullWindow>
  );
}

interface ButtonProps {
  label: string;
  onPress: () => void;
  primary?: boolean;
  busy?: boolean;
}

function Button({ label, onPress, primary = false, busy = false }: ButtonProps) {
  const ink = primary ? tokens.textColors.onFill : tokens.textColors.primary;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      onPress={busy ? undefined : onPress}
      style={({ pressed }) => [styles.button, primary && styles.primary, pressed && !busy && { opacity: 0.8 }]}
    >
      {busy && <ActivityIndicator size="small" color={ink} />}
      <Text variant="label" weight="semibold" style={{ color: ink }}>
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: '#EDEDED' },
  actions: { flexDirection: 'row', justifyContent: 'space-between', padding: 12 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    paddingHorizontal: 20,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: tokens.line.hair,
    backgroundColor: tokens.surfaces.card,
  },
  primary: { backgroundColor: tokens.brand.red, borderColor: tokens.brand.red },
  failed: { color: tokens.textColors.dangerInk, textAlign: 'center', paddingHorizontal: 16, paddingBottom: 10 },
  paper: {
    flex: 1,
    marginHorizontal: 10,
    marginBottom: 10,
    borderRadius: 6,
    overflow: 'hidden',
    backgroundColor: '#FFFFFF',
  },
});
