import { StyleSheet, View } from 'react-native';

import { useBoardCopy } from '../../copy/useBoardCopy';
import { sendFailureCopy } from '../copy/messages';
import { UserBubble } from '../parts/Bubble';
import { FaintLine } from '../parts/FaintLine';
import { PillButton } from '../parts/PillButton';
import type { Sender } from './useSender';

/** A question on its way to the server, or one that it did not take. */
export function Unsent({ sender, compact }: { sender: Sender; compact?: boolean }) {
  const { t, lang, r } = useBoardCopy();
  const { sendingText, failedText, failure, sendAgain } = sender;
  const question = sendingText ?? failedText;
  if (!question) return null;
  return (
    <View style={styles.column}>
      <UserBubble text={question} compact={compact} />
      {failure && failedText ? (
        <>
          <FaintLine tone="bad" text={r(sendFailureCopy(failure, lang))} />
          <PillButton label={t('founders.ask_resend')} onPress={() => void sendAgain()} />
        </>
      ) : (
        <FaintLine busy text={t('founders.ask_working')} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ column: { gap: 10, marginTop: 18 } });
