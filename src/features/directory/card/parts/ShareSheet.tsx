/*
 * Offers three ways to pass on the card's link: send it, show the code or copy it. The sheet only
 * reports which one was pressed; closing and acting are left to the caller.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { GhostButton } from '@/ui/button/GhostButton';
import { PulseCta } from '@/ui/button/PulseCta';
import { PulseCard } from '@/ui/list/PulseCard';
import { Row } from '@/ui/list/Row';
import { PulseSheet } from '@/ui/sheet/PulseSheet';
import { SheetBody } from '@/ui/sheet/SheetBody';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

export type ShareChoice = 'send' | 'show' | 'copy';

interface Props {
  visible: boolean;
  /**
   * The shortened text for reading, not the link that is sent or copied.
   */
  linkText: string;
  onChoose: (choice: ShareChoice) => void;
  onClose: () => void;
  /**
   * Separate from onClose, which asks for closing: the caller waits for this one before it acts on
   * the choice.
   */
  onClosed: () => void;
}

/**
 * What remains in the rest, visible and both closing callbacks, goes to PulseSheet as it is.
 * onChoose does not close the sheet, so the caller must set visible to false.
 */
export function ShareSheet({ linkText, onChoose, ...sheet }: Props) {
  const t = useT();
  const title = t('card.share_my_card');
  return (
    <PulseSheet {...sheet} accessibilityLabel={title} scroll>
      <SheetBody>
        <View>
          <Text variant="sheetTitle" accessibilityRole="header" style={styles.title}>
            {title}
          </Text>
          <Text variant="note" style={styles.quiet}>
            {t('card.the_other_person_gets_your_public')}
          </Text>
        </View>
        <PulseCard>
          <Row
            tile="blue"
            icon="link"
            title={linkText}
            meta={t('card.your_existing_public_card_page_on')}
            chevron={false}
          />
        </PulseCard>
        <PulseCta icon="share" label={t('card.send_the_link')} onPress={() => onChoose('send')} />
        <GhostButton icon="qr" label={t('card.show_the_qr_full_screen')} onPress={() => onChoose('show')} />
        <GhostButton icon="copy" label={t('card.copy_link')} onPress={() => onChoose('copy')} />
        <Text variant="caption" style={[styles.quiet, styles.centred]}>
          {t('card.works_offline_the_screen_brightens_while')}
        </Text>
      </SheetBody>
    </PulseSheet>
  );
}

const styles = StyleSheet.create({
  title: { color: tokens.textColors.primary },
  quiet: { color: tokens.textColors.secondary },
  centred: { textAlign: 'center' },
});
