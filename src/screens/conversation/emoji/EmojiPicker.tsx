/*
 * Shows emoji on pages that are swiped sideways, with a row of dots for the pages of the current
 * category and a bar of category tabs. One number, `shown`, drives all of it: the category, the
 * selected dot and the selected tab are derived from it. Swipes set it from the scroll position;
 * presses on dots and tabs set it through `goTo`, which also moves the pages. The text being
 * edited stays with the parent, which is told about pressed emoji and backspace.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, Image, Platform, ScrollView, type ScrollViewInstance, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Pressable } from '@/ui/kit';
import { usePageWidth } from '@/ui/styles/pageWidth';
import { EmojiHelper } from './EmojiHelper';
import { emojiOneData } from './emojiOneData';

interface EmojiPickerProps {
  show: boolean;
  onEmoji: (emoji: string) => void;
  onBackspace: () => void;
}

/**
 * Both the height of the panel and the distance it slides up when it opens.
 */
const HEIGHT = 300;
/**
 * The backspace key fills the 24th place, which makes four full rows of six keys.
 */
const PER_PAGE = 23;
const SLIDE = 300;
/** The widths of a category's tab, and of a page's dot with enough room for a finger. */
const TAB = 60;
/**
 * Both widths are also used to compute scroll positions, so the styles must take them from here.
 */
const DOT = 44;

/** The pages of all categories, one after another. A swipe on a category's last page opens the next category. */
const PAGES = emojiOneData.flatMap(({ emoji }, category) =>
  Array.from({ length: Math.ceil(emoji.length / PER_PAGE) }, (_, page) => ({
    category,
    emoji: emoji.slice(page * PER_PAGE, (page + 1) * PER_PAGE),
  })),
);
/**
 * A category of 50 emoji fills three pages with 23, 23 and 4. If it is the first, the next
 * category starts at index 3.
 */
const firstPageOf = (category: number) => PAGES.findIndex(page => page.category === category);

/** The emoji keyboard. It opens with the page that was shown last. */
export function EmojiPicker({ show, onEmoji, onBackspace }: EmojiPickerProps) {
  const width = usePageWidth();
  // An index into `PAGES`, counted across the categories. It outlasts hiding, because the
  // component then renders nothing but stays mounted.
  const [shown, setShown] = useState(0);
  // Created once and kept, since a new value on a later render would lose the running animation.
  const [offset] = useState(() => new Animated.Value(HEIGHT));
  const pages = useRef<ScrollViewInstance>(null);
  const tabs = useRef<ScrollViewInstance>(null);
  const dots = useRef<ScrollViewInstance>(null);
  // Hiding puts the panel back below the edge without an animation, as nothing is drawn by then.
  // The next opening can therefore slide in from there.
  useEffect(() => {
    if (show) Animated.timing(offset, { toValue: 0, duration: SLIDE, useNativeDriver: false }).start();
    else offset.setValue(HEIGHT);
  }, [show, offset]);
  // `shown` must be the index of an existing page, or this line fails.
  const { category } = PAGES[shown]!;
  /** The page that was shown last in each category. */
  const lastPages = useRef<number[]>([]);
  // Recorded while rendering, so that swipes and presses both count. A ref is enough because the
  // change itself needn't draw anything.
  lastPages.current[category] = shown;
  // Puts the middle of the tab in the middle of the screen. For category 5 and a width of 360 that
  // is 5.5 * 60 - 180 = 150. While the picker is hidden there is no tab bar to scroll, so this
  // runs again when the bar's content gets its size.
  const showTab = () => tabs.current?.scrollTo({ x: (category + 0.5) * TAB - width / 2, animated: false });
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls to the tab when the category changes
  useEffect(showTab, [category]);
  // The dots row contains just the current category, so the position counts from its first page.
  // With page 12, a first page of 3 and a width of 360, it is 9.5 * 44 - 180 = 238.
  const showDot = () => dots.current?.scrollTo({ x: (shown - firstPageOf(category) + 0.5) * DOT - width / 2 });
  // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls to the dot when the page changes
  useEffect(showDot, [shown]);
  // Has to stay below the hooks, which React needs to run in the same order on each render.
  if (!show) return null;

  // Jumps without an animation, because scrolling through the pages between would report them as
  // shown on the way. It also runs when the pages get their size, which restores the last page on
  // opening and realigns it after a change of width.
  const goTo = (page: number) => {
    setShown(page);
    pages.current?.scrollTo({ x: page * width, animated: false });
  };
  // Another category reopens at its last page, except on Android. There, and when the current tab
  // is pressed again, the first page is opened. A category not visited yet has no last page and
  // also falls back to the first. So does index 0, which is the first page anyway.
  const openCategory = (index: number) => {
    const goesOn = index !== category && Platform.OS !== 'android';
    goTo((goesOn && lastPages.current[index]) || firstPageOf(index));
  };
  return (
    <View style={styles.area}>
      <Animated.View style={[styles.panel, { transform: [{ translateY: offset }] }]}>
        <ScrollView
          ref={pages}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={false}
          onContentSizeChange={() => goTo(shown)}
          onScroll={({ nativeEvent }) => {
            // The page changes once more than half of the next one is visible: at a width of 360,
            // an offset of 170 still gives 0 and 200 gives 1.
            const page = Math.round(nativeEvent.contentOffset.x / width);
            // Pulling beyond either end can give an index without a page, which is ignored.
            if (PAGES[page]) setShown(page);
          }}
          scrollEventThrottle={50}
          keyboardShouldPersistTaps="always"
        >
          {PAGES.map(({ emoji }, index) => (
            <View key={index} style={[styles.page, { width }]}>
              {/* Only the shown page and its neighbours are rendered. */}
              {Math.abs(index - shown) <= 1 && (
                <>
                  {emoji.map(({ shortName, char }) => (
                    <Key key={shortName} label={shortName.replaceAll('_', ' ')} onPress={() => onEmoji(char)}>
                      <Picture emoji={char} />
                    </Key>
                  ))}
                  <Key label={t('screens.conversation.chat.backspace')} onPress={onBackspace}>
                    <Icon name="backspace-outline" muted />
                  </Key>
                </>
              )}
            </View>
          ))}
        </ScrollView>
        <ScrollView
          ref={dots}
          horizontal
          showsHorizontalScrollIndicator={false}
          onContentSizeChange={showDot}
          keyboardShouldPersistTaps="always"
          style={styles.dots}
          contentContainerStyle={styles.dotRow}
        >
          {PAGES.map((page, index) =>
            page.category === category ? (
              <Pressable
                key={index}
                aria-label={`${index - firstPageOf(category) + 1}`}
                aria-selected={index === shown}
                onPress={() => goTo(index)}
                style={styles.dotArea}
              >
                <View style={[styles.dot, index === shown && styles.shownDot]} />
              </Pressable>
            ) : null,
          )}
        </ScrollView>
        <View role="tablist" style={styles.bar}>
          <ScrollView
            ref={tabs}
            horizontal
            showsHorizontalScrollIndicator={false}
            onContentSizeChange={showTab}
            keyboardShouldPersistTaps="always"
          >
            {emojiOneData.map(({ key, title, icon }, index) => (
              <Pressable
                key={key}
                role="tab"
                aria-label={title}
                aria-selected={index === category}
                onPress={() => openCategory(index)}
                style={[styles.tab, index === category && styles.shownTab]}
              >
                <Picture emoji={icon} />
              </Pressable>
            ))}
          </ScrollView>
        </View>
      </Animated.View>
    </View>
  );
}

const Picture = ({ emoji }: { emoji: string }) => (
  <Image source={EmojiHelper.getImageFromChar(emoji)} style={styles.picture} />
);

/**
 * The label is for screen readers, because a key shows just a picture or an icon.
 */
const Key = ({ label, ...props }: { label: string; onPress: () => void; children: React.ReactNode }) => (
  <Pressable {...props} aria-label={label} style={styles.key} />
);

const line = 'rgba(178,178,178,0.3)';
/**
 * The heights depend on each other: 300 less 45 for the bar and 44 for the dots leaves 211,
 * exactly the padding of 11 and four rows of 50. A taller key or bar would cut off the last row,
 * including backspace on a full page.
 */
const styles = StyleSheet.create({
  area: { height: HEIGHT, overflow: 'hidden' },
  panel: { height: HEIGHT, backgroundColor: '#fff' },
  page: { flexDirection: 'row', flexWrap: 'wrap', alignContent: 'flex-start', paddingHorizontal: 15, paddingTop: 11 },
  key: { width: `${100 / 6}%`, height: 50, alignItems: 'center', justifyContent: 'center' },
  picture: { width: 32, height: 32 },
  dots: { height: DOT, flexGrow: 0 },
  dotRow: { flexGrow: 1, justifyContent: 'center' },
  dotArea: { width: DOT, height: DOT, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#e3e5e7' },
  shownDot: { backgroundColor: '#8a9096' },
  bar: { height: 45, borderTopWidth: 1, borderTopColor: line },
  tab: {
    width: TAB,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    borderRightWidth: 1,
    borderRightColor: line,
  },
  shownTab: { backgroundColor: '#f1f1f1' },
});
