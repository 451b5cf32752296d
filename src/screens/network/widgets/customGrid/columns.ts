import { convertSnakeCaseKeysToCamelCase } from '@/core/utils';

interface CustomGridColumn {
  id: string;
  name: string;
  /** 0 for plain text, anything else for markup. */
  contentType: number;
}

export interface CustomGridSetting {
  titleColumnIndex: number;
  customGridColumnSettings?: CustomGridColumn[] | null;
}

/** An item's values by column. The API client has converted these keys to camelCase, but not the IDs of the columns. */
export type CustomGridValues = Record<string, string | null>;

export interface CustomGridItem {
  id: string;
  customGridItemDetail: CustomGridValues;
}

export interface CustomGridView {
  customGridHomeVm: {
    title: string;
    customGridItems: CustomGridItem[] | null;
    customGridSetting: CustomGridSetting;
  };
}

export interface CustomGridItemView {
  customGridItemSetting: { customGridSetting: CustomGridSetting; customGridItemDetail: CustomGridValues };
}

export function valueIn(values: CustomGridValues | undefined, column: CustomGridColumn | undefined) {
  if (!column) return undefined;
  const [key = ''] = Object.keys(convertSnakeCaseKeysToCamelCase({ [column.id]: '' }));
  return values?.[key] ?? undefined;
}
