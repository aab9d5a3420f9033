/*
 * Lists the phone numbers of one account with buttons to call, chat and correct. Numbers marked
 * wrong are left out of the list. Editing and adding share one `PhoneSheet`, and the value given
 * to `sheet.open` tells it which of the two to do.
 */
import { isolateNumber } from '@/core/format/bidi';
import { phoneLinks } from '@/core/format/phoneLinks';
import { openLink } from '@/platform/links/openLink';
import { LinkButton } from '@/ui/button/LinkButton';
import { CardRow } from '@/ui/looks/collect/CardRow';

import { useContacts } from '../data/accountReads';
import { Meta, Title } from '../kit/captions';
import { Across, Grow } from '../kit/layout';
import { TEAL } from '../kit/RedBox';
import { RoundIcon } from '../kit/RoundIcon';
import { useCollect } from '../kit/useCollect';
import { useSheet } from '../kit/useSheet';
import { displayPhone, PhoneSheet } from './PhoneSheet';

export function PharmacyContacts({ acc, canEdit }: { acc: string; canEdit: boolean }) {
  const { t } = useCollect();
  const { data } = useContacts(acc);
  // Adding opens with an empty object, which still counts as open, and correcting opens with
  // `wrong` set.
  const sheet = useSheet<{ wrong?: string }>();
  // Nothing is drawn until contacts are there, so the "no phone" text can't appear during loading.
  if (!data) return null;
  // The "no phone" text comes from `every`, which is also true for an empty list, so it covers
  // both an account without numbers and one whose numbers are all wrong.
  return (
    <CardRow>
      {data.phones
        .filter(({ wrong }) => !wrong)
        .map(({ phone }) => {
          // Either link may be missing, and its button is then left out.
          const { call, chat } = phoneLinks(phone);
          // For reading only. The key and the `wrong` value keep the stored `phone`, because the
          // write must name the number as the data has it.
          const shown = isolateNumber(displayPhone(phone));
          return (
            <Across key={phone}>
              <Grow>
                <Title text={shown} />
              </Grow>
              {call && (
                <RoundIcon
                  icon="phone"
                  tint={TEAL}
                  label={`${t('collect.call')} ${shown}`}
                  onPress={() => void openLink(call)}
                />
              )}
              {chat && (
                <RoundIcon
                  icon="chat"
                  tint={TEAL}
                  label={`${t('collect.chat')} ${shown}`}
                  onPress={() => void openLink(chat)}
                />
              )}
              {canEdit && (
                <RoundIcon
                  icon="pencil"
                  label={`${t('collect.phone_edit_title')} ${shown}`}
                  onPress={() => sheet.open({ wrong: phone })}
                />
              )}
            </Across>
          );
        })}
      {data.phones.every(({ wrong }) => wrong) && <Meta text={t('collect.phone_none')} />}
      {canEdit && <LinkButton small label={t('collect.phone_add_title')} onPress={() => sheet.open({})} />}
      {sheet.which && <PhoneSheet key={sheet.key} {...sheet.props} acc={acc} {...sheet.which} />}
    </CardRow>
  );
}
