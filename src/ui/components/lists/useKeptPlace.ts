import type { FlashListRef } from '@shopify/flash-list';
import { useRef } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

/** The rows are measured anew first, which takes a few frames. */
const TRIES = 8;

/**
 * In a browser a page that another one covers has no size: its list measures nothing and moves its rows.
 * This brings it back to where it was left. The handlers belong to the list and to the view around it.
 */
export function useKeptPlace<Item>() {
  const list = useRef<FlashListRef<Item>>(null);
  const place = useRef({ offset: 0, isCovered: false }).current;

  const restore = (tries: number) =>
    requestAnimationFrame(() => {
      if (!place.isCovered) return;
      list.current?.scrollToOffset({ offset: place.offset, animated: false });
      if (tries > 1) restore(tries - 1);
      else place.isCovered = false;
    });

  return {
    list,
    keepPlace: ({ nativeEvent: { contentOffset, layoutMeasurement } }: NativeSyntheticEvent<NativeScrollEvent>) => {
      if (!place.isCovered && layoutMeasurement.height) place.offset = contentOffset.y;
    },
    handleLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      if (nativeEvent.layout.height === 0) place.isCovered = true;
      else if (place.isCovered) restore(TRIES);
    },
  };
}
