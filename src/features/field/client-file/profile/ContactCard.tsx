import { openLink } from '@/platform/links/openLink';

import { Hint } from '../../kit/captions';
import { tell } from '../../kit/failureText';
import { FileCard } from '../../kit/FileCard';
import { RoundBtn } from '../../kit/RoundBtn';
import { contactLinks } from '../contactLinks';
import type { CardProps } from './CardProps';

export function ContactCard({ ctx: { t }, p }: CardProps) {
  const { tel, wa } = contactLinks(p.contact);
  const open = (url: string) => () =>
    void openLink(url).then((opened) => opened || tell(t('clientProfile.contact.failed')));
  return (
    <FileCard
      icon="call-outline"
      title={t('clientProfile.contact.title')}
      end={
        <>
          <Hint text={!tel && !wa && t('clientProfile.contact.none')} />
          {tel && <RoundBtn tone="green" icon="call" label={t('clientProfile.contact.call')} onPress={open(tel)} />}
          {wa && (
            <RoundBtn
              tone="green"
              icon="logo-whatsapp"
              label={t('clientProfile.contact.whatsapp')}
              onPress={open(wa)}
            />
          )}
        </>
      }
    />
  );
}
