import { Fragment, useState } from 'react';

import { joinNames } from '@/core/format/joined';
import { run } from '@/core/format/names';
import { searchIncludes } from '@/core/format/search';
import { GhostButton } from '@/ui/button/GhostButton';
import { SearchField } from '@/ui/form/SearchField';
import { Card } from '@/ui/list/Card';
import { Divider } from '@/ui/list/Divider';
import { Row } from '@/ui/list/Row';

import { Titled } from '../desk/Block';
import { Caption } from '../desk/Caption';
import { nameIn } from '../desk/requestTexts';
import { Unread } from '../desk/Unread';
import { type StudioBase, useDesignRead } from '../desk/useBase';
import { FormPage } from '../form/FormPage';
import { STUDIO_FORM_PATH, studioActingPath } from '../links';
import { parseRequesters, REQUESTERS_READ } from './filingSchemas';

export function PickRequesterScreen({ base }: { readonly base: StudioBase }) {
  const { ctx, nav } = base;
  const { t } = ctx;
  const read = useDesignRead(base, REQUESTERS_READ, parseRequesters);
  const [query, setQuery] = useState('');
  const found =
    read.data?.items.filter(
      ({ name }) => !query.trim() || searchIncludes(name?.ar, query) || searchIncludes(name?.en, query),
    ) ?? [];
  return (
    <FormPage title={t('design.post_a_design')} onBack={nav.back} action={null}>
      <Titled title={t('design.for_whom')}>
        <SearchField placeholder={t('design.search_requester')} value={query} onChange={setQuery} />
        <Unread ctx={ctx} read={read} />
        {read.data && found.length === 0 && <Caption text={t('design.no_requesters')} />}
        <Card>
          {found.map((person, at) => (
            <Fragment key={person.id}>
              {at > 0 && <Divider />}
              <Row
                tile="stone"
                icon="person"
                title={nameIn(ctx, person.name)}
                meta={joinNames(
                  person.brands.map(({ name }) => run(name, ctx.lang)),
                  ctx.lang,
                )}
                target={studioActingPath(person.id, person.name ?? { ar: '', en: '' })}
                onOpen={nav.replace}
              />
            </Fragment>
          ))}
        </Card>
      </Titled>
      <GhostButton icon="print" label={t('design.file_a_print_job')} onPress={() => nav.replace(STUDIO_FORM_PATH)} />
    </FormPage>
  );
}
