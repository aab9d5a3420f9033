/*
 * Gives a component the HR contact links, null until the contact is read; an answer that comes
 * after `active` changes or the component unmounts is dropped.
 */
import { useEffect, useState } from 'react';

import { getHrContact, type HrLinks, hrLinks } from './hrContact';

/** Looks for the contact each time that `active` turns true. */
export function useHrLinks(active: boolean): HrLinks {
  const [links, setLinks] = useState<HrLinks>({ call: null, whatsapp: null });
  useEffect(() => {
    if (!active) return undefined;
    let isWanted = true;
    void getHrContact().then((contact) => isWanted && setLinks(hrLinks(contact)));
    return () => {
      isWanted = false;
    };
  }, [active]);
  return links;
}
