import { type ReactElement, useEffect, useRef, useState } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Button, Icon, Text } from '@/ui/kit';
import { usePageWidth } from '@/ui/styles/pageWidth';

/** Waivers side by side. The user turns the pages by swiping or with the arrows. */
export function WaiverPager({ children }: { children: ReactElement[] }) {
  const width = usePageWidth();
  const pager = useRef<ScrollViewInstance>(null);
  const [shown, setShown] = useState(0);
  const last = children.length - 1;
  const page = Math.min(shown, last);
  // When the last page is removed, Android still shows its empty place.
  useEffect(() => {
    if (shown > last) pager.current?.scrollTo({ x: last * width, animated: false });
  }, [shown, last, width]);
  const turn = (by: 1 | -1) => (
    <Button
      transparent
      aria-label={t(by > 0 ? 'screens.league.takeQuiz.next' : 'screens.league.takeQuiz.previous')}
      disabled={!children[page + by]}
      onPress={() => pager.current?.scrollTo({ x: (page + by) * width })}
    >
      <Icon name={by > 0 ? 'chevron-forward' : 'chevron-back'} xs />
    </Button>
  );
  return (
    <>
      {children.length > 1 && (
        <View style={styles.bar}>
          {turn(-1)}
          <Text note>{`${page + 1} / ${children.length}`}</Text>
          {turn(1)}
        </View>
      )}
      <ScrollView
        ref={pager}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => setShown(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {children.map(waiver => (
          // Without a height, a page in a browser would be as tall as its content, and not scroll.
          <View key={waiver.key} style={{ width, height: '100%' }}>
            {waiver}
          </View>
        ))}
      </ScrollView>
    </>
  );
}

const styles = StyleSheet.create({ bar: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' } });
