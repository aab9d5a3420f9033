/*
 * Lets a founder choose between English and Arabic, with a question before the change. A tap on
 * the other language calls `ask`; while `asking` holds a language the sheet is open, and its
 * buttons lead to `confirm` or `cancel`. `Segmented` also reports a tap on the chosen one, which
 * is dropped here.
 */
import { StyleSheet } from 'react-native';

import type { Language } from '@/core/lang/i18n';
import { ARABIC_AUTONYM } from '@/core/lang/languageChoice';
import { useLanguage, useT } from '@/core/lang/useT';
import { useLanguageSwitch } from '@/features/access/useLanguageSwitch';
import { ConfirmSheet } from '@/ui/looks/me/ConfirmSheet';
import { Text } from '@/ui/text/Text';
import { tokens } from '@/ui/theme/tokens';

import { Segmented } from '../kit/Segmented';

/**
 * Each outcome has its line, which takes the place of the usual note under the switch.
 */
const NOTES = { failed: 'me.language_couldnt_be_changed', next_start: 'me.layout_turns_at_next_start' } as const;

export function LanguageSwitch() {
  const t = useT();
  const lang = useLanguage();
  const { asking, busy, outcome, ask, confirm, cancel } = useLanguageSwitch();
  // Arabic is named in its own script whatever the current language, so its readers can find it;
  // the name for English is translated. The sheet's title uses the same names.
  const names: Readonly<Record<Language, string>> = { en: t('me.english'), ar: ARABIC_AUTONYM };
  return (
    <>
      <Segmented
        role="radio"
        options={[
          { key: 'en', label: names.en },
          { key: 'ar', label: names.ar },
        ]}
        value={lang}
        onChange={(chosen) => chosen === lang || ask(chosen)}
      />
      <Text variant="caption" weight="regular" style={styles.note}>
        {t(outcome ? NOTES[outcome] : 'founders.language_note')}
      </Text>
      <ConfirmSheet
        visible={asking !== null}
        title={asking ? t('me.switch_language_q', { language: names[asking] }) : ''}
        confirm={t('me.switch_and_restart')}
        cancel={t('common.cancel')}
        busy={busy ? t('me.restarting') : null}
        onConfirm={confirm}
        onClose={cancel}
      />
    </>
  );
}

const styles = StyleSheet.create({ note: { marginTop: 8, paddingHorizontal: 4, color: tokens.textColors.tertiary } });
