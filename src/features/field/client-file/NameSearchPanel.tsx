import { useState } from 'react';

import { membersOf, textOf } from '@/core/feature/parse';
import { isolateText } from '@/core/format/bidi';
import { joined } from '@/core/format/joined';
import { useLanguage, useT } from '@/core/lang/useT';
import { useDebouncedValue } from '@/ui/form/useDebouncedValue';

import { useApproverClientSearch } from '../clientbook/decisions';
import { clientDisplayName } from '../kit/clientWords';
import { IconRow } from '../kit/IconRow';
import { SearchList } from '../kit/SearchList';

const MOST_SHOWN = 8;

interface Props {
  /** The client whose twin is looked for. */
  exclude: string;
  value: string | null;
  /** Null when the text changes: a choice that is no longer on show must not count. */
  onPick: (clientId: string | null) => void;
}

/** An approver's search among all the company's clients. */
export function NameSearchPanel({ exclude, value, onPick }: Props) {
  const t = useT();
  const lang = useLanguage();
  const [text, setText] = useState('');
  const query = useApproverClientSearch(useDebouncedValue(text), exclude);
  const hits = (query.data ?? []).map((hit) =>
    membersOf(hit, textOf, ['id', 'name', 'arabic_name', 'speciality', 'area', 'province']),
  );
  function type(next: string): void {
    setText(next);
    if (hits.some(({ id }) => id === value)) onPick(null);
  }
  return (
    <SearchList
      label={t('ownerFix.search')}
      text={text}
      onText={type}
      query={query}
      failed={t('ownerFix.searchFailed')}
      none={query.data ? t('myDay.clients.noneFound') : null}
      rows={hits.slice(0, MOST_SHOWN).map((hit) => (
        <IconRow
          key={hit.id}
          role="radio"
          selected={hit.id === value}
          icon={hit.id === value ? 'radio-button-on' : 'radio-button-off'}
          tone={hit.id === value ? 'blue' : 'gray'}
          title={isolateText(clientDisplayName(hit, lang))}
          sub={joined(...[hit.speciality, hit.area, hit.province].map((part) => part && isolateText(part)))}
          onPress={() => onPick(hit.id)}
        />
      ))}
    />
  );
}
