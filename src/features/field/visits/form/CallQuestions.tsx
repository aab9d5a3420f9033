/*
 * Chooses which questions to show for the kind of client and turns every answer into a partial
 * change of the call form. The form lives with the parent: values come down through `form`, and
 * changes go up through `onChange`. Pharmacy answers have a group of their own, while beauty and
 * warehouse clients share the outlet group.
 */
import type { Ref } from 'react';
import { View } from 'react-native';

import { useT } from '@/core/lang/useT';

import { ReactionTriad } from '../../kit/ReactionTriad';
import type { CallForm, CallKind, OutletAnswers, PharmacyAnswers, Requirement } from '../model/callForm';
import { ProductList } from './ProductList';
import { Question } from './Question';
import { RxDoctorsRow } from './RxDoctorsRow';
import { SampleSteppers } from './SampleSteppers';
import { YesNoRow } from './YesNoRow';

interface Props {
  kind: CallKind;
  clientId: string;
  form: CallForm;
  /**
   * The key must be the one under which the requirement is checked, since the result is spread
   * straight onto the card. The samples card takes no mark.
   */
  onChange: (change: Partial<CallForm>) => void;
  /** Whether an answer is marked as missing, and where its card stands. */
  markOf: (key: Requirement) => { missing: boolean; ref: Ref<View> };
}

/** All that a kind of client is asked, but for the notes. */
export function CallQuestions({ kind, clientId, form, onChange, markOf }: Props) {
  const t = useT();
  const { products, samples, pharmacy, outlet } = form;
  // Sends the whole group with one part replaced, because a change names only top-level fields of
  // the form. It builds on the answers of this render, so a second call before the next render
  // would carry the old value of what the first one changed. Answering "no" to prescriptions hides
  // the doctors but leaves them in the form; buildPharmacyMetadata leaves them out.
  const setPharmacy = (change: Partial<PharmacyAnswers>) => onChange({ pharmacy: { ...pharmacy, ...change } });
  const setOutlet = (change: Partial<OutletAnswers>) => onChange({ outlet: { ...outlet, ...change } });
  // Replaces the product's row and puts it last: A 2, B 1 with A set to 3 becomes B 1, A 3. A
  // quantity of 0 stays as a row.
  const setQty = (product: string, qty: number) =>
    onChange({ samples: [...samples.filter((row) => row.product !== product), { product, qty }] });

  const [isPharmacy, isBeauty, title] = [kind === 'pharmacy', kind === 'beauty', t(`visit.products.${kind}`)];
  // The "none" answer to the first list. It is built for doctors as well, but the list below does
  // not receive it for them.
  const none = {
    label: t(isBeauty ? 'visit.products.noneUsed' : 'visit.products.noneInStock'),
    on: isPharmacy ? pharmacy.stockNone : outlet.list1None,
    onChange: (on: boolean) => (isPharmacy ? setPharmacy({ stockNone: on }) : setOutlet({ list1None: on })),
  };
  const noneSold = {
    label: t('visit.products.noneSold'),
    on: outlet.list2None,
    onChange: (list2None: boolean) => setOutlet({ list2None }),
  };
  // The second list is the same outlet field for both kinds: products sold for beauty, products
  // running out for a warehouse. Only beauty can answer it with "none".
  const secondTitle = t(isBeauty ? 'visit.products.sold' : 'visit.products.runningOut');
  return (
    <>
      <Question title={title} {...markOf('products')}>
        <ProductList
          title={title}
          clientId={clientId}
          names={products}
          onChange={(names) => onChange({ products: names })}
          none={kind === 'doctor' ? undefined : none}
        />
      </Question>
      <Question title={t('visit.samples.title')}>
        <SampleSteppers selectedProducts={products} samples={samples} onSetQty={setQty} />
      </Question>
      {(isBeauty || kind === 'warehouse') && (
        <Question title={secondTitle} {...markOf('list2')}>
          <ProductList
            title={secondTitle}
            clientId={clientId}
            names={outlet.list2}
            onChange={(list2) => setOutlet({ list2 })}
            none={isBeauty ? noneSold : undefined}
          />
        </Question>
      )}
      {isBeauty && (
        <Question title={t('visit.trained')} {...markOf('trained')}>
          <YesNoRow value={outlet.trained} onChange={(trained) => setOutlet({ trained })} />
        </Question>
      )}
      {kind === 'doctor' ? (
        <Question title={t('visit.reaction')} {...markOf('reaction')}>
          <ReactionTriad value={form.reaction} onChange={(reaction) => onChange({ reaction })} />
        </Question>
      ) : (
        <Question title={t('visit.ordered')} {...markOf('ordered')}>
          <YesNoRow
            value={(isPharmacy ? pharmacy : outlet).ordered}
            onChange={(ordered) => (isPharmacy ? setPharmacy : setOutlet)({ ordered })}
          />
        </Question>
      )}
      {isPharmacy && (
        <Question title={t('visit.pharmacy.rx')} {...markOf('rx')}>
          <YesNoRow value={pharmacy.rxFromDoctors} onChange={(rxFromDoctors) => setPharmacy({ rxFromDoctors })} />
          {pharmacy.rxFromDoctors && <RxDoctorsRow answers={pharmacy} onChange={setPharmacy} />}
        </Question>
      )}
    </>
  );
}
