import { type CSSProperties, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Icon, Pressable, ThemeVariables } from '@/ui/kit';
import type { SwipeRowProps } from './SwipeRow';

/** A mouse can't swipe. So each row ends with a button that shows the hidden buttons, and hides them again. */
const hasMouse = matchMedia('(hover: hover) and (pointer: fine)').matches;
/** Some browsers draw a scrollbar over the right edge of the page, 21 wide. The middle of the button is beside it. */
const MORE_WIDTH = 44;

const scrollTo = (left: number, row?: HTMLElement | null) => row?.scrollTo({ left, behavior: 'smooth' });
let touchedRow: HTMLElement | null = null;

/** The hidden buttons are beside the row, and the browser scrolls to them. */
export function SwipeRow({ actions, children }: SwipeRowProps) {
  const row = useRef<HTMLDivElement>(null);
  const [isOpen, setOpen] = useState(false);

  const touch = () => {
    if (touchedRow !== row.current) scrollTo(0, touchedRow);
    touchedRow = row.current;
  };
  /** The browser has scrolled to a button that got the focus by the Tab key. Hides it when the focus leaves the row. */
  const handleBlur = ({ relatedTarget }: any) => {
    // If the user only leaves the window, the button keeps the focus, and must stay visible.
    if (!row.current!.contains(relatedTarget ?? document.activeElement)) scrollTo(0, row.current);
  };
  /**
   * Moves the focus to the row. Otherwise, when a dialog that the button has opened closes, the focus returns to the
   * hidden button, and the browser scrolls to it.
   */
  const close = () => {
    scrollTo(0, row.current);
    row.current!.focus({ preventScroll: true });
  };

  return (
    <View onBlur={handleBlur} style={hasMouse && styles.frame}>
      <div
        ref={row}
        role="presentation"
        tabIndex={-1}
        style={rowStyles.row}
        onPointerDownCapture={touch}
        onScroll={() => setOpen(row.current!.scrollLeft > 0)}
      >
        <div style={rowStyles.content}>{children}</div>
        {hasMouse && (
          <Pressable
            aria-label={t('components.frame.more')}
            aria-expanded={isOpen}
            onPress={() => scrollTo(isOpen ? 0 : row.current!.scrollWidth, row.current)}
            style={styles.more}
          >
            <Icon name="ellipsis-horizontal" xs style={{ color: ThemeVariables.brandGrey }} />
          </Pressable>
        )}
        <div style={rowStyles.actions}>{typeof actions === 'function' ? actions(close) : actions}</div>
      </div>
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { paddingRight: MORE_WIDTH },
  /** Its place is in the frame, so it doesn't move when the row scrolls. */
  more: {
    position: 'absolute',
    top: 0,
    right: 0,
    bottom: 0,
    width: MORE_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: ThemeVariables.listBorderColor,
  },
});
const rowStyles = {
  row: {
    display: 'flex',
    overflow: 'auto hidden',
    scrollSnapType: 'x mandatory',
    scrollbarWidth: 'none',
    outline: 'none',
  },
  content: { display: 'flex', flexDirection: 'column', flex: '0 0 100%', minWidth: 0, scrollSnapAlign: 'start' },
  actions: { display: 'flex', flexShrink: 0, scrollSnapAlign: 'end' },
} satisfies Record<string, CSSProperties>;
