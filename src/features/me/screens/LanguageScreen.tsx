import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';

import { useLanguageSwitch } from '@/features/access/useLanguageSwitch';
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
  const { snapshot, now, ports, inert } = useMe({ isShown: false });
  const ctx = useMeCtx(now);
  const { asking, busy, outcome, ask, confirm: apply, cancel } = useLanguageSwitch(ports.applyLanguage);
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
          onConfirm={() => inert || apply()}
          onClose={cancel}
        />
      }
    >
      <View accessibilityRole="radiogroup" style={styles.column}>
        <Card>
          {rows.map(({ lang, ...row }, at) => (
            <Fragment key={lang}>
              {at > 0 && <Divider inset={16} />}
              <ChoiceRow {...row} onPress={() => row.selected || ask(lang)} />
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
