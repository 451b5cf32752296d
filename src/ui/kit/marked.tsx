import { createContext, type Ref, type RefObject, useContext, useEffect, useRef } from 'react';
import {
  ScrollView,
  type ScrollViewInstance,
  type ScrollViewProps,
  View,
  type ViewInstance,
  type ViewProps,
} from 'react-native';
import { dressed } from './dressed';
import type { Variants } from './theme';

type Scroller = RefObject<ScrollViewInstance | null>;

const Around = createContext<Scroller | null>(null);
/** The fields that are marked as wrong at the moment, each with the page's part that it scrolls in. */
const marked = new Map<ViewInstance, Scroller>();
const ROOM_ABOVE = 60;
let whenFilled = () => {};

const PlainContent = dressed('content', ScrollView, {
  keyboardShouldPersistTaps: 'handled',
  automaticallyAdjustKeyboardInsets: true,
} as ScrollViewProps);
const PlainItem = dressed('item', View);

/** A page's scrolling part. An iPhone's keyboard, which lies over the page, covers no field in it. */
export function Content({ ref, ...props }: ScrollViewProps & Variants<'content'> & { ref?: Ref<ScrollViewInstance> }) {
  const scroller = useRef<ScrollViewInstance>(null);
  const take = (view: ScrollViewInstance | null) => {
    scroller.current = view;
    if (typeof ref === 'function') ref(view);
    else if (ref) ref.current = view;
  };
  return (
    <Around.Provider value={scroller}>
      <PlainContent {...props} ref={take} />
    </Around.Provider>
  );
}

/** A line of a form; `error` marks it. */
export function Item(props: ViewProps & Variants<'item'>) {
  const view = useRef<ViewInstance>(null);
  const scroller = useContext(Around);
  const isMarked = !!props.error;
  useEffect(() => {
    const field = view.current;
    if (!isMarked || !scroller || !field) return;
    marked.set(field, scroller);
    return () => {
      marked.delete(field);
      if (!marked.size) whenFilled();
    };
  }, [isMarked, scroller]);
  return <PlainItem {...props} ref={view} />;
}

/**
 * Scrolls each part of the page to its first field that is marked, once the marks are drawn; `onFilled` runs when none
 * is marked any more.
 */
export function showFirstMarked(onFilled: () => void): void {
  whenFilled = onFilled;
  setTimeout(() => {
    const tops = new Map<ScrollViewInstance, number>();
    for (const [field, { current: scroller }] of marked) {
      const content = (scroller as any)?.getInnerViewRef?.();
      if (!scroller || !content) continue;
      field.measureLayout(content, (_left, y) => {
        if (y >= (tops.get(scroller) ?? Number.POSITIVE_INFINITY)) return;
        tops.set(scroller, y);
        scroller.scrollTo({ y: Math.max(y - ROOM_ABOVE, 0) });
      });
    }
  }, 50);
}
