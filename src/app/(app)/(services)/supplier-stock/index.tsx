import { salesRoute } from '@/features/sales/route/SalesRoute';
import { SupplierStockScreen } from '@/features/sales/stock/screens/StockScreens';

export default salesRoute('sales.supplier_stock', () => <SupplierStockScreen />);
