import { ask } from '@/core/feature/ask';
import { translate } from '@/core/lang/i18n';
import { pickers } from '@/platform/pickers/pickers';

/** Asks the user when needed. A refusal is told: Android soon stops asking, and the button would seem dead. */
export async function allowCamera(): Promise<boolean> {
  const isAllowed = await pickers.allowCamera();
  if (!isAllowed)
    void ask({ title: translate('signPhoto.refused'), buttons: [{ key: 'ok', label: translate('workDay.ok') }] });
  return isAllowed;
}
