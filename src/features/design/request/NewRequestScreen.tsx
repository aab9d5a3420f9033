/*
 * Files a new design request in three steps: what, details and day. `NewRequestScreen` first
 * settles what the form starts with, which is a refused row from the queue, an earlier request or
 * nothing, and mounts `Steps` only once that is known. `Steps` then draws the page around the form
 * state of `useRequestForm`, whose `step` picks the visible part and whose `next` drives the main
 * button.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { tx } from '@/core/format/viewContext';
import { SavedOfflineSheet } from '@/ui/sheet/SavedOfflineSheet';
import { Text } from '@/ui/text/Text';

import { requestRead } from '../desk/apiPaths';
import { Caption } from '../desk/Caption';
import { type LocalDesignRow, localRows } from '../desk/designOutbox';
import { LeaveTo } from '../desk/hiddenOrGated';
import { parseDetail } from '../desk/requestSchemas';
import { Unread } from '../desk/Unread';
import { type DesignBase, useBase, useDesignRead } from '../desk/useBase';
import { FormPage, type TabProps } from '../form/FormPage';
import { DESIGN_PATH, REQUEST_MUTATION, STUDIO_PATH } from '../links';
import { formFrom, formOf, formOfRow, type RequestForm } from './requestForm';
import { DayStep, DetailsStep, WhatStep } from './RequestSteps';
import { useRequestForm } from './useRequestForm';

interface Props extends TabProps {
  /** The queued row to correct. */
  readonly retry: string | null;
  /** The earlier request to start from. */
  readonly from: string | null;
}

export function NewRequestScreen({ retry, from, ...tab }: Props) {
  const base = useBase();
  // as they were at first: the form itself sets `retry` when its day is refused
  const [retried] = useState((): LocalDesignRow | 'gone' | null =>
    retry ? (localRows(REQUEST_MUTATION).find((row) => row.id === retry && row.refused) ?? 'gone') : null,
  );
  // Without `from` there is no path to read, and the form does not wait for one.
  const earlier = useDesignRead(base, from && requestRead(from), parseDetail);
  // Keeps the first copy of the earlier request, so that a later reading does not change what the
  // form started from.
  const [detail, setDetail] = useState(earlier.data);
  // Sets state while rendering; the `!detail` test lets it happen once and so prevents an endless
  // loop.
  if (earlier.data && !detail) setDetail(earlier.data);

  // The row asked for is no longer in the queue, or is there without a refusal, so there is
  // nothing to correct.
  if (retried === 'gone') return <LeaveTo path={DESIGN_PATH} />;
  // A retried row brings its own content, so it does not wait for the earlier request even if both
  // are given.
  if (from && !detail && !retried)
    return (
      <FormPage top={tab.top} onBack={base.nav.back} action={null}>
        <Unread ctx={base.ctx} read={earlier} />
      </FormPage>
    );
  // The retried row comes first, then the earlier request, then an empty form.
  return (
    <Steps
      {...tab}
      base={base}
      retried={retried}
      start={retried ? formOfRow(retried) : detail ? formFrom(detail) : formOf()}
    />
  );
}

/**
 * Indexed by `form.step`, so the order has to match the steps drawn below; the length also gives
 * the total in "step 1 of 3".
 */
const STEP_TITLES = ['design.step_what', 'design.step_details', 'design.step_day'] as const;

function Steps({
  base,
  start,
  retried,
  top,
  away,
}: TabProps & { base: DesignBase; start: RequestForm; retried: LocalDesignRow | null }) {
  const { ctx, nav } = base;
  const { t } = ctx;
  const state = useRequestForm(base, start, retried);
  const { step } = state.form;
  // Reported by `DetailsStep` but held here, because the button it blocks belongs to the page.
  const [isRecording, setRecording] = useState(false);
  const mustStop = isRecording && step === 1; // the request would go without what is being said
  // One button serves all steps: it reads "continue" on steps 0 and 1 and "send" on step 2, and
  // `next` is called each time.
  const action = {
    label: t(step < 2 ? 'design.continue' : 'design.send_request'),
    note: mustStop ? t('team_request.stop_recording') : null,
    disabled: mustStop,
    busy: state.busy,
    onPress: () => void state.next(),
  };
  // Null on the first step and while another tab is in front, so a hidden form offers no step
  // back. During a send the press does nothing.
  const stepBack = away || step === 0 ? null : () => state.busy || state.goTo(step - 1);

  return (
    <FormPage top={top} page={step} banner={state.banner} action={action} onBack={nav.back} onStepBack={stepBack}>
      <View>
        <Caption text={t('design.step_of', { step: step + 1, total: STEP_TITLES.length })} />
        <Text variant="heading" accessibilityRole="header">
          {tx(ctx, STEP_TITLES[step])}
        </Text>
      </View>
      {step === 0 && <WhatStep ctx={ctx} state={state} />}
      {/* it stays, so that a note that is being recorded is kept */}
      <View style={{ gap: 16, display: step === 1 ? 'flex' : 'none' }}>
        <DetailsStep ctx={ctx} state={state} away={away || step !== 1} onRecording={setRecording} />
      </View>
      {step === 2 && <DayStep ctx={ctx} state={state} />}
      <SavedOfflineSheet
        visible={state.isQueued}
        title={t('design.queued_title')}
        body={t(state.voice ? 'design.queued_body_no_voice' : 'design.queued_body')}
        done={t('design.done_2')}
        onDone={() => (base.acting ? nav.replace(STUDIO_PATH) : nav.back())}
      />
    </FormPage>
  );
}
