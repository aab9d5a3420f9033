import { Fragment, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Language } from '@/core/lang/i18n';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { ConfirmSheet } from '@/ui/looks/me/ConfirmSheet';
import { InfoCard } from '@/ui/looks/me/InfoCard';
import { ErrorBanner } from '@/ui/status/ErrorBanner';
import { Note } from '@/ui/status/Note';

import { useMe } from '../data/useMe';
import { useMeCtx } from '../data/useMeCtx';
import { languageVM } from '../model/languageVM';
import { ChoiceRow } from '../parts/ChoiceRow';
import { SettingsPage } from '../parts/SettingsPage';

/** Arabic or English. */
export function LanguageScreen() {
  const { snapshot, now, ports, inert } = useMe();
  const ctx = useMeCtx(now);
  const [asking, setAsking] = useState<Language | null>(null);
  const [busy, setBusy] = useState(false);
  const [outcome, setOutcome] = useState<'failed' | 'next_start' | null>(null);

  async function change(language: Language): Promise<void> {
    setBusy(true);
    setOutcome(null);
    const result = await ports.applyLanguage(language).catch(() => 'failed' as const);
    if (result === 'restarting') return; // the sheet says so until the app is gone
    if (result !== 'done') setOutcome(result);
    setBusy(false);
    setAsking(null);
  }

  const hrLang = snapshot.gated ? null : (snapshot.boot?.employee.preferred_language ?? null);
  const view = languageVM(ctx, { hrLang, appLang: ctx.lang, asking, failed: outcome === 'failed' });
  const { title, rows, card, confirm, error } = view;
  return (
    <SettingsPage
      title={title}
      over={
        <ConfirmSheet
          visible={confirm !== null}
          title={confirm?.title ?? ''}
          confirm={confirm?.action}
          cancel={confirm?.cancel}
          busy={busy ? confirm?.busy : null}
          halo="globe"
          onConfirm={() => void (inert || !asking || change(asking))}
          onClose={() => busy || setAsking(null)}
        />
      }
    >
      <View accessibilityRole="radiogroup" style={styles.column}>
        <Card>
          {rows.map(({ lang, ...row }, at) => (
            <Fragment key={lang}>
              {at > 0 && <Divider inset={16} />}
              <ChoiceRow {...row} onPress={() => row.selected || setAsking(lang)} />
            </Fragment>
          ))}
        </Card>
        {error && <ErrorBanner text={error} />}
        {outcome === 'next_start' && <Note text={ctx.t('me.layout_turns_at_next_start')} />}
        <InfoCard {...card} />
      </View>
    </SettingsPage>
  );
}

const styles = StyleSheet.create({ column: { gap: 14, marginTop: 10 } });
