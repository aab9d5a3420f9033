/*
 * Frames a request form's fields with a title, a back button, a send bar, a failure banner and the
 * sheet for a request saved offline. FormPage keeps no state: its parts read what they need from
 * the one form object, and only the fields and the send handler come from the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { tx, type ViewContext } from '@/core/format/viewContext';
import { StickyBar } from '@/ui/page/StickyBar';
import { TaskFrame } from '@/ui/page/TaskFrame';
import { SavedOfflineSheet } from '@/ui/sheet/SavedOfflineSheet';
import { ErrorBanner } from '@/ui/status/ErrorBanner';

import { isFiledAlready } from '../data/localRequests';
import type { FormState } from '../data/useForm';

interface PartProps {
  ctx: ViewContext;
  form: FormState;
}

interface Props extends PartProps {
  title: string;
  onSend: () => void;
  children: ReactNode;
}

/** The page of a request's form: what went wrong, the fields, the button, and the word that it is safe on the phone. */
export function FormPage({ ctx, form, title, onSend, children }: Props) {
  return (
    <>
      <TaskFrame
        title={title}
        onBack={form.back}
        backLabel={ctx.t('common.back')}
        bar={<Bar ctx={ctx} form={form} onSend={onSend} />}
      >
        <FailureBanner ctx={ctx} form={form} />
        {children}
      </TaskFrame>
      <Saved ctx={ctx} form={form} />
    </>
  );
}

/**
 * Once sent is true the button is disabled, so the same form can't be sent again by a second tap.
 * An edit target changes only the label, not the handler.
 */
function Bar({ ctx, form: { editTarget, sent }, onSend }: PartProps & Pick<Props, 'onSend'>) {
  return (
    <StickyBar
      label={ctx.t(editTarget ? 'services.send_again' : 'services.send_request')}
      onPress={onSend}
      disabled={sent}
      note={tx(ctx, 'services.works_offline_saved_on_your_phone')}
      bottom={0}
    />
  );
}

/**
 * A failure takes precedence over the row: not_editable gives the too-late text and another error
 * the general one, even if editRow is filed by then. Without a failure, a filed editRow is enough
 * to warn before anything is sent.
 */
function FailureBanner({ ctx: { t }, form: { failure, editRow } }: PartProps) {
  // it may also have gone while the form was open
  const isTooLate = failure ? failure.error === 'not_editable' : editRow !== null && isFiledAlready(editRow);
  if (!failure && !isTooLate) return null;
  return (
    <View style={styles.failure}>
      <ErrorBanner text={t(isTooLate ? 'services.error_filed_already' : 'today.action_couldnt_be_sent')} />
    </View>
  );
}

/**
 * Both ways out go through leaveSaved, and its argument tells them apart: true for viewing the
 * requests, false for being done.
 */
function Saved({ ctx: { t }, form }: PartProps) {
  return (
    <SavedOfflineSheet
      visible={form.savedOffline}
      title={t('services.saved_on_your_phone')}
      body={t('services.youre_offline_right_now_well_send')}
      done={t('services.done')}
      view={t('services.view_my_requests')}
      onDone={() => form.leaveSaved(false)}
      onView={() => form.leaveSaved(true)}
    />
  );
}

const styles = StyleSheet.create({ failure: { marginBottom: 16 } });
