import { useState } from 'react';

import { useNav } from '@/core/feature/useNav';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';

import { Hint } from '../../kit/captions';
import { FileCard } from '../../kit/FileCard';
import { IconRow } from '../../kit/IconRow';
import { Onward } from '../../kit/Onward';
import { RoundBtn } from '../../kit/RoundBtn';
import { clientPath } from '../../links';
import { formatMillions } from '../model/profileWords';
import { LinkSheet } from '../sheets/LinkSheet';
import type { CardProps } from './CardProps';

/** A pharmacy's doctors, or anybody else's pharmacies. */
export function LinksCard({ ctx, p, clientId, none }: CardProps) {
  const { t } = ctx;
  const nav = useNav();
  const [isLinking, setLinking] = useState(false);
  const ofPharmacies = p.kind !== 'pharmacy';
  const links = p.links.filter(({ kind }) => kind === (ofPharmacies ? 'pharmacy' : 'doctor'));
  return (
    <FileCard
      icon={ofPharmacies ? 'medkit-outline' : 'people-outline'}
      title={t(ofPharmacies ? 'clientProfile.links.pharmacies' : 'clientProfile.links.doctors')}
      end={
        ofPharmacies && <RoundBtn icon="add" label={t('clientProfile.links.add')} onPress={() => setLinking(true)} />
      }
    >
      <Hint
        text={
          links.length === 0 &&
          none(ofPharmacies ? 'clientProfile.links.emptyPharmacies' : 'clientProfile.links.emptyDoctors')
        }
      />
      {links.map(({ client_id: id, name, area, value_3m: value }) => (
        <IconRow
          key={id}
          icon={ofPharmacies ? 'medkit-outline' : 'person-outline'}
          tone={ofPharmacies ? 'green' : 'blue'}
          title={isolateText(name)}
          sub={joined(
            area && isolateText(area),
            ofPharmacies && value !== null ? t('clientProfile.links.per3m', { v: formatMillions(ctx, value) }) : null,
          )}
          end={<Onward />}
          onPress={() => nav.open(clientPath(id))}
        />
      ))}
      <LinkSheet clientId={clientId} visible={isLinking} onClose={() => setLinking(false)} />
    </FileCard>
  );
}
