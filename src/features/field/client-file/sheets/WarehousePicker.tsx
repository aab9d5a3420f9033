import { useState } from 'react';

import { isolateText } from '@/core/format/bidi';
import { useT } from '@/core/lang/useT';

import { useVendaroWarehouses } from '../../clientbook/vendaro';
import { Label } from '../../kit/captions';
import { IconRow } from '../../kit/IconRow';
import { SearchList } from '../../kit/SearchList';
import { filterWarehouses } from '../model/filterWarehouses';

interface Props {
  value: readonly string[];
  onChange: (names: readonly string[]) => void;
}

export function WarehousePicker({ value, onChange }: Props) {
  const t = useT();
  const [text, setText] = useState('');
  // on top, also without the server's list; and no row moves under the finger
  const [first] = useState(value);
  const query = useVendaroWarehouses(true);
  const names = filterWarehouses([...new Set([...first, ...(query.data ?? [])])], text);
  return (
    <>
      <Label text={t('clientProfile.attr.buys_from')} />
      <SearchList
        label={t('clientProfile.editSheet.warehouseSearch')}
        text={text}
        onText={setText}
        query={{ isLoading: query.isLoading, isError: query.isError && !query.data }}
        failed={t('clientProfile.editSheet.warehouseFailed')}
        none={t('myDay.filter.nothing')}
        rows={[...new Set([...names, ...value])].map((name) => {
          const isOn = value.includes(name);
          return (
            <IconRow
              key={name}
              role="checkbox"
              selected={isOn}
              icon={isOn ? 'checkbox' : 'square-outline'}
              tone={isOn ? 'green' : 'gray'}
              title={isolateText(name)}
              onPress={() => onChange(isOn ? value.filter((each) => each !== name) : [...value, name])}
            />
          );
        })}
      />
    </>
  );
}
