import { createContext, type ReactNode, useContext, useEffect, useRef, useState } from 'react';
import { Animated, type ModalProps, Platform, Modal as Window } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { PageKeyContext } from '@/core/navigation/headerBack';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { VisibilityContext } from '@/core/screens/visibility';
import { UserStyle } from '@/core/UserStyle';
import { startMetrics } from '@/platform/device';
import { StyleHelper } from '../styles/StyleHelper';
import { AndroidSafeArea } from './AndroidSafeArea';
import { HiddenCardInput } from './keyboardCardReader';
import { PageColumn } from './PageColumn';
import { InModalContext } from './Pressable';
import { Toast } from './Toast';

/** How long a closed window is still in the way of the next one. */
const LEAVING = 500;

/** The windows that are wanted over the same page, or over the same window: the first one is open. */
class Queue {
  private readonly wanted: (() => void)[] = [];
  private readonly onEmpty: (() => void)[] = [];

  /** Calls `open` when it is the window's turn; the returned function closes the window. */
  enter(open: () => void): () => void {
    this.wanted.push(open);
    if (this.wanted[0] === open) open();
    return () => {
      if (this.wanted[0] === open) setTimeout(() => this.leave(open), LEAVING);
      else this.leave(open);
    };
  }

  /** Calls `done` once all windows have gone. */
  whenEmpty(done: () => void) {
    if (this.wanted.length) this.onEmpty.push(done);
    else done();
  }

  private leave(open: () => void) {
    const [first] = this.wanted;
    this.wanted.splice(this.wanted.indexOf(open), 1);
    if (first === open) this.wanted[0]?.();
    if (!this.wanted.length) for (const done of this.onEmpty.splice(0)) done();
  }
}

const Below = createContext(new Queue());

const DIMMED = { color: 'rgba(0,0,0,.5)', below: 'rgba(0,0,0,.5)' };

/** An iPhone's windows stand still, so their content fades in by itself. */
function FadeIn({ children }: { children: ReactNode }) {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => Animated.timing(opacity, { toValue: 1, duration: 200, useNativeDriver: true }).start(), [opacity]);
  return <Animated.View style={{ flex: 1, opacity }}>{children}</Animated.View>;
}

/** Android's windows are drawn under its own bars and its keyboard too, and know nothing of the room that the app left. */
const Room = ({ transparent, children }: { transparent?: boolean; children: ReactNode }) =>
  Platform.OS === 'android' ? (
    <SafeAreaProvider initialMetrics={startMetrics}>
      <AndroidSafeArea
        {...(transparent ? DIMMED : { color: StyleHelper.calcAndroidStatusBarColor(UserStyle.primary) })}
      >
        {children}
      </AndroidSafeArea>
    </SafeAreaProvider>
  ) : (
    <FadeIn>{children}</FadeIn>
  );

/**
 * A window over the page. Phones draw it above all else, so it shows the app's messages itself, and hears the card
 * readers. iOS never opens one that is asked for while another is open beside it or still closing, so there each waits
 * for its turn. Nor does it close one while it moves another or shows one above it, and what stays takes every tap: there
 * windows don't move, and each waits for those above it to go.
 */
export function Modal({ visible: isWanted = true, children, ...props }: ModalProps) {
  const visible = useContext(VisibilityContext) && isWanted;
  const queue = useContext(Below);
  const [above] = useState(() => new Queue());
  const [isOpen, setOpen] = useState(false);
  const isSeen = useRef(false);
  const leave = useRef<() => void>(undefined);
  useEffect(() => {
    if (!visible || Platform.OS !== 'ios') return;
    isSeen.current = true;
    leave.current ??= queue.enter(() => setOpen(true));
    return () => {
      isSeen.current = false;
      above.whenEmpty(() => {
        // What is wanted again by then stays as it is.
        if (isSeen.current) return;
        leave.current?.();
        leave.current = undefined;
        setOpen(false);
      });
    };
  }, [visible, queue, above]);
  return (
    <Window {...props} {...(Platform.OS === 'ios' ? { animationType: 'none', visible: isOpen } : { visible })}>
      <PageKeyContext.Provider value={undefined}>
        <Below.Provider value={above}>
          <VisibilityContext value={visible}>
            <MarkDirtyContext value={neverDirty}>
              <Room transparent={props.transparent}>
                <InModalContext value={true}>
                  {props.transparent ? children : <PageColumn color="#fff">{children}</PageColumn>}
                </InModalContext>
                <Toast isInModal />
                <HiddenCardInput />
              </Room>
            </MarkDirtyContext>
          </VisibilityContext>
        </Below.Provider>
      </PageKeyContext.Provider>
    </Window>
  );
}
