/** The library that writes and reads workbooks: a megabyte, so it waits for the first one. */
export const loadExcel = () => import('exceljs');
