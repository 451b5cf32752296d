import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View, type ViewInstance } from 'react-native';
import { Pressable, Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';
import type { NetworkWidget } from './actions';
import { WidgetIcon } from './WidgetIcon';

const CELL = { width: 120, height: 114 };
/** Room for the dots below the pages. */
const DOTS = 28;

/** Divides the widgets into pages with as many columns and rows as fit. Each page has at least one widget. */
export function pagesOf(widgets: NetworkWidget[], width: number, height: number) {
  const columns = Math.max(1, Math.floor(width / CELL.width));
  const size = columns * Math.max(1, Math.floor(height / CELL.height));
  const pages: NetworkWidget[][] = [];
  for (let first = 0; first < widgets.length; first += size) pages.push(widgets.slice(first, first + size));
  return { columns, pages };
}

const sizeOf = ({ width, height }: { width: number; height: number }) => ({ width, height });

interface WidgetPagesProps {
  widgets: NetworkWidget[];
  onPress: (widget: NetworkWidget) => void;
}

/** The widgets of a school, on one or more pages. The user swipes from page to page. */
export function WidgetPages({ widgets, onPress }: WidgetPagesProps) {
  const [{ width, height }, setSize] = useState({ width: 0, height: 0 });
  const [shown, setShown] = useState(0);
  const pager = useRef<ScrollViewInstance>(null);
  const frame = useRef<ViewInstance>(null);
  const { columns, pages } = useMemo(() => pagesOf(widgets, width, height - DOTS), [widgets, width, height]);
  // Measure before the first paint, so that the page never appears without its widgets.
  useLayoutEffect(() => setSize(sizeOf(frame.current!.getBoundingClientRect())), []);
  return (
    <View
      ref={frame}
      style={{ flex: 1 }}
      onLayout={({ nativeEvent: { layout } }) => layout.width > 0 && setSize(sizeOf(layout))}
    >
      {width > 0 && (
        <ScrollView
          ref={pager}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          scrollEventThrottle={16}
          onScroll={({ nativeEvent }) => setShown(Math.round(nativeEvent.contentOffset.x / width))}
        >
          {pages.map((page, index) => (
            <View key={index} style={[styles.page, { width }]}>
              {page.map(widget => (
                <Widget
                  key={widget.id}
                  widget={widget}
                  width={Math.floor(width / columns)}
                  onPress={() => onPress(widget)}
                />
              ))}
            </View>
          ))}
        </ScrollView>
      )}
      <View role="tablist" style={styles.dots}>
        {pages.length > 1 &&
          pages.map((_page, index) => (
            <Pressable
              key={index}
              role="tab"
              aria-selected={index === shown}
              aria-label={`${index + 1}`}
              onPress={() => pager.current?.scrollTo({ x: index * width })}
              style={styles.turn}
            >
              <View style={[AppStyles.paginationDot, index === shown ? styles.shownDot : styles.dot]} />
            </Pressable>
          ))}
      </View>
    </View>
  );
}

interface WidgetProps {
  widget: NetworkWidget;
  width: number;
  onPress: () => void;
}

const Widget = ({ widget: { icon, text }, width, onPress }: WidgetProps) => (
  <Pressable onPress={onPress} style={[styles.widget, { width }]}>
    <View style={[styles.circle, AppStyles.btnShadow, { backgroundColor: icon.backgroundColor }]}>
      {icon.isUploadedImage && icon.logo ? (
        <Thumbnail source={icon.logo} style={styles.picture} />
      ) : (
        <WidgetIcon name={icon.logo} />
      )}
    </View>
    <Text xs white center numberOfLines={2} style={{ marginTop: 5 }}>
      {text}
    </Text>
  </Pressable>
);

const styles = StyleSheet.create({
  page: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start' },
  widget: { height: CELL.height, paddingTop: 16, paddingHorizontal: 6, alignItems: 'center' },
  circle: {
    width: 64,
    height: 64,
    borderRadius: 32,
    // Otherwise a circle with the same color as the page would be invisible.
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,.3)',
    alignItems: 'center',
    justifyContent: 'center',
    elevation: 4,
  },
  picture: { width: 62, height: 62, borderRadius: 31 },
  dots: { height: DOTS, flexDirection: 'row', justifyContent: 'center' },
  turn: { width: 24, alignItems: 'center', justifyContent: 'center' },
  dot: { backgroundColor: AppColors.textWhite54 },
  shownDot: { backgroundColor: '#fff' },
});
