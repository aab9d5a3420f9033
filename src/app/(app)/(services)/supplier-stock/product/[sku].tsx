import { salesRoute } from '@/features/sales/route/SalesRoute';
import { SupplierProductScreen } from '@/features/sales/stock/screens/StockScreens';

export default salesRoute('sales.supplier_stock', (param) => (
  <SupplierProductScreen
    code={param('sku') ?? ''}
    brandId={param('brand_id') ?? ''}
    province={param('province') || null}
  />
));
