import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { View } from 'react-native';

import { useSignOutFlow } from '@/core/session/useSignOutFlow';
import { GhostButton } from '@/ui/pulse/GhostButton';
import { PulseCta } from '@/ui/pulse/PulseCta';
import { PulseSheet } from '@/ui/pulse/PulseSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

/** The button to leave, and what has to be asked before. */
export function SignOut() {
  const { t } = useTranslation();
  const { flow, state } = useSignOutFlow();
  return (
    <>
      <GhostButton danger label={t('me.sign_out')} onPress={() => void flow.start()} />
      <Question
        visible={state.kind === 'confirm'}
        title={t('me.sign_out_ask')}
        body={t('me.sign_out_body')}
        onClose={flow.cancel}
      >
        <PulseCta label={t('me.sign_out')} onPress={() => void flow.confirm()} />
      </Question>
      <Question
        visible={state.kind === 'sheet'}
        title={t('me.unsent_ask', { count: state.kind === 'sheet' ? state.n : 0 })}
        body={t('me.unsent_body')}
        onClose={flow.cancel}
      >
        <PulseCta
          label={t('me.send_first')}
          busy={state.kind === 'sheet' && state.sending}
          onPress={() => void flow.sendFirst()}
        />
        <GhostButton danger label={t('me.sign_out_anyway')} onPress={() => void flow.signOutAnyway()} />
      </Question>
    </>
  );
}

interface Props {
  visible: boolean;
  title: string;
  body: string;
  onClose: () => void;
  children: ReactNode;
}

function Question({ visible, title, body, onClose, children }: Props) {
  const { t } = useTranslation();
  return (
    <PulseSheet visible={visible} onClose={onClose} accessibilityLabel={title}>
      <View style={{ gap: 12, paddingHorizontal: 20, paddingTop: 8, paddingBottom: 12 }}>
        <Text variant="sheetTitle" accessibilityRole="header" style={{ color: tokens.textColors.primary }}>
          {title}
        </Text>
        <Text variant="para" style={{ color: tokens.textColors.secondary }}>
          {body}
        </Text>
        {children}
        <GhostButton label={t('common.cancel')} onPress={onClose} />
      </View>
    </PulseSheet>
  );
}
