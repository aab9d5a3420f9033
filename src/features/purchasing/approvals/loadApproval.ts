import { poApi } from '../data/poApi';
import { orEmpty, orNull } from '../reads/lists';

/** Null says that it is gone, and so needs an answer: a list that failed is no empty one. */
export async function loadApproval(id: string) {
  const among = async (status: string) => (await poApi.approvals(status)).find((each) => each.id === id);
  const approval = (await orNull(among('pending'))) ?? (await among('all'));
  if (!approval) return null;
  const [plan, banks] = await Promise.all([
    orNull(poApi.orderPlan(approval.po_id)),
    approval.kind === 'payment' ? orEmpty(poApi.banks()) : [],
  ]);
  return { approval, plan, banks };
}
