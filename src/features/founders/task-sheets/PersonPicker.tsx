import { useState } from 'react';
import { ActivityIndicator } from 'react-native';

import type { CachedRead } from '@/core/feature/useCachedRead';
import { initials } from '@/core/format/names';
import { SearchBox } from '@/ui/form/SearchBox';
import { tokens } from '@/ui/theme/tokens';

import { useBoardCopy } from '../copy/useBoardCopy';
import { nameIn, wordsIn } from '../data/readers';
import { Avatar } from '../kit/Avatar';
import { FoundersList } from '../kit/FoundersList';
import { LoadError } from '../kit/LoadError';
import { Quiet } from '../kit/Quiet';
import { Row } from '../kit/Row';
import { WordButton } from '../kit/WordButton';
import { type FoundersAssignees, type FoundersPerson, peopleList } from './people';

interface Props {
  read: CachedRead<FoundersAssignees>;
  value: FoundersPerson | null;
  open: boolean;
  onOpen: () => void;
  onPick: (person: FoundersPerson) => void;
}

/** The chosen person, or all who can be chosen. */
export function PersonPicker({ read, value, open, onOpen, onPick }: Props) {
  const { t } = useBoardCopy();
  if (open) return <People read={read} onPick={onPick} />;
  return (
    <FoundersList>
      {value ? (
        <PersonRow person={value} onPress={onOpen} end={t('founders.change')} />
      ) : (
        <Row title={t('founders.choose_person')} onPress={onOpen} />
      )}
    </FoundersList>
  );
}

function People({ read: { data, error, refetch }, onPick }: Pick<Props, 'read' | 'onPick'>) {
  const { t } = useBoardCopy();
  const [query, setQuery] = useState('');
  if (!data) {
    if (!error) return <ActivityIndicator color={tokens.textColors.secondary} />;
    return <LoadError error={error} failed={t('founders.people_error')} onRetry={() => void refetch()} />;
  }
  const people = peopleList(data, query);
  return (
    <>
      <SearchBox
        value={query}
        placeholder={t('founders.search_person')}
        clearLabel={t('founders.search_clear')}
        onChange={setQuery}
      />
      {people.length > 0 ? (
        <FoundersList>
          {people.map((person) => (
            <PersonRow key={person.employee_id} person={person} onPress={() => onPick(person)} />
          ))}
        </FoundersList>
      ) : (
        <Quiet text={t('founders.no_person')} />
      )}
    </>
  );
}

function PersonRow({ person, onPress, end }: { person: FoundersPerson; onPress: () => void; end?: string }) {
  const { lang } = useBoardCopy();
  const name = nameIn(person, lang);
  return (
    <Row
      lead={<Avatar initials={initials(wordsIn(person), lang)} />}
      title={name}
      sub={person.job_title}
      accessibilityLabel={name}
      onPress={onPress}
      end={end && <WordButton label={end} onPress={onPress} />}
    />
  );
}
