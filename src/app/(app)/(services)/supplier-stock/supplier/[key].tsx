import { salesRoute } from '@/features/sales/route/SalesRoute';
import { SupplierDrillScreen } from '@/features/sales/stock/screens/StockScreens';

export default salesRoute('sales.supplier_stock', (param) => (
  <SupplierDrillScreen
    supplierKey={param('key') ?? ''}
    brandId={param('brand_id') ?? ''}
    province={param('province') || null}
    view={param('view') === 'overstock' ? 'overstock' : 'shortage'}
  />
));
