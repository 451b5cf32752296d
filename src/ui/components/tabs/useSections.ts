import { useCallback, useEffect, useRef } from 'react';
import type { ViewInstance } from 'react-native';
import { SECTION_LAYOUT_UPDATED_DELAY } from '@/core/AppValues';
import type { StickySection } from '@/ui/components/tabs/sections';
import { AppSizes } from '@/ui/styles';

/**
 * Measures where a list's headers are, for the frame that pins them. Measures all of them when the size of the list
 * changes, because a header that only moves reports nothing.
 */
export function useSections<Item extends { key: string }>(
  items: Item[],
  onSectionLayoutUpdated?: (sections: StickySection<Item>[]) => void,
) {
  const list = useRef<ViewInstance>(null);
  const headers = useRef(new Map<string, ViewInstance | null>()).current;
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const measure = useRef(async () => {});
  measure.current = async () => {
    const sections = await Promise.all(items.map(item => sectionOf(item, headers.get(item.key), list.current)));
    const found = sections.filter(section => section !== null);
    if (found.length > 0) onSectionLayoutUpdated?.(found);
  };
  const measureSoon = useCallback(() => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => measure.current(), SECTION_LAYOUT_UPDATED_DELAY);
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: other items may leave the list at exactly the same size
  useEffect(() => {
    measureSoon();
    return () => clearTimeout(timer.current);
  }, [items, measureSoon]);

  return {
    /** For the view around the whole list. */
    listProps: { ref: list, collapsable: false, onLayout: measureSoon },
    /** The ref for the view of each item. The item's header must be at the top of that view. */
    headerRef: (key: string) => (view: ViewInstance | null) => void headers.set(key, view),
  };
}

/** Null while another tab hides the list, because everything measures 0 then. */
const sectionOf = <Item extends { key: string }>(
  item: Item,
  header?: ViewInstance | null,
  list?: ViewInstance | null,
) =>
  new Promise<StickySection<Item> | null>(resolve => {
    if (!header || !list) return resolve(null);
    header.measureLayout(
      list,
      (_x, y, _width, height) =>
        resolve(height > 0 ? { key: item.key, level: 0, y, height: AppSizes.sectionHeight, data: item } : null),
      () => resolve(null),
    );
  });
