import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { SavedOfflineSheet } from '@/ui/pick/SavedOfflineSheet';
import { ErrorBanner } from '@/ui/shared/ErrorBanner';
import { StickyBar } from '@/ui/shared/StickyBar';
import { TaskFrame } from '@/ui/shared/TaskFrame';

import type { FormState } from '../useRequestForm';

interface Props {
  ctx: ViewContext;
  form: FormState;
  title: string;
  /** On the button that sends. */
  label: string;
  onSend: () => void;
  children: ReactNode;
}

/** The page of a request's form: what went wrong, the fields, the button, and the word that it is safe on the phone. */
export function FormPage({ ctx, form, title, label, onSend, children }: Props) {
  const { t } = ctx;
  return (
    <>
      <TaskFrame
        title={title}
        onBack={form.back}
        page={form.attempts} // what went wrong stands at the top
        backLabel={t('common.back')}
        bar={
          <StickyBar
            label={label}
            onPress={onSend}
            disabled={form.sent}
            note={tx(ctx, 'services.works_offline_saved_on_your_phone')}
            bottom={0}
          />
        }
      >
        {form.failure && (
          <View style={styles.failure}>
            <ErrorBanner text={t('today.action_couldnt_be_sent')} />
          </View>
        )}
        {children}
      </TaskFrame>
      <SavedOfflineSheet
        visible={form.savedOffline}
        title={t('services.saved_on_your_phone')}
        body={t('services.youre_offline_right_now_well_send')}
        done={t('services.done')}
        view={t('services.view_my_requests')}
        onDone={() => form.leaveSaved(false)}
        onView={() => form.leaveSaved(true)}
      />
    </>
  );
}

const styles = StyleSheet.create({ failure: { marginBottom: 16 } });
