/*
 * Draws one alert as a row that unfolds its acts and a link to its page. It keeps no state: the
 * parent decides through open and busy, and hears of every press through the callbacks.
 */
import { StyleSheet, View } from 'react-native';

import { useT } from '@/core/lang/useT';
import { joinA11y } from '@/ui/text/joinA11y';

import { useBoardCopy } from '../copy/useBoardCopy';
import { IconTile } from '../kit/IconTile';
import { Pill } from '../kit/Pill';
import { Row } from '../kit/Row';
import { WordButton } from '../kit/WordButton';
import type { FoundersAlert } from './alert';
import { AlertActsRow } from './AlertActsRow';
import type { AlertCopy } from './alertCopy';
import type { AlertAct } from './useAlertActs';

interface Props {
  alert: FoundersAlert;
  copy: AlertCopy;
  /** Shows what can be done. */
  open: boolean;
  /**
   * Reaches the acts alone; the row can still be folded and the link still followed.
   */
  busy: boolean;
  onToggle: () => void;
  onAct: (action: AlertAct) => void;
  onOpen: () => void;
  onLongPress?: () => void;
}

export function AlertRow({ alert, copy, open, busy, onToggle, onAct, onOpen, onLongPress }: Props) {
  const t = useT();
  const { r } = useBoardCopy();
  // Resolved once, because the same three texts are both drawn and joined into the accessibility
  // label, which would otherwise leave out the pill.
  const [title, sub, pill] = [r(copy.title), r(copy.sub), r(copy.pill)];
  return (
    <View>
      <Row
        lead={<IconTile icon={copy.icon} tone={copy.tone} />}
        title={title}
        sub={sub}
        accessibilityLabel={joinA11y(title, sub, pill)}
        end={<Pill label={pill} tone={copy.tone} />}
        onPress={onToggle}
        onLongPress={onLongPress}
      />
      {open && (
        <View style={styles.acts}>
          <AlertActsRow alert={alert} busy={busy} onAct={onAct} />
          <WordButton role="link" label={t('founders.act_open')} onPress={onOpen} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  acts: { gap: 6, paddingHorizontal: 14, paddingBottom: 10 },
});
