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

/** An item's values by column: the keys have gone through the API client's conversion, the columns' ids have not. */
export type CustomGridValues = Record<string, string | null>;

export function valueIn(values: CustomGridValues | undefined, column: CustomGridColumn | undefined) {
  if (!column) return undefined;
  const [key = ''] = Object.keys(convertSnakeCaseKeysToCamelCase({ [column.id]: '' }));
  return values?.[key] ?? undefined;
}
