import { createContext, type ReactNode, useContext, useState } from 'react';
import {
  Pressable as NativePressable,
  type PressableProps as NativePressableProps,
  Platform,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { blockTaps } from './blockTaps';
import { getTapCounts, pressIfIntended } from './pressIfIntended';

export interface PressableProps extends Omit<NativePressableProps, 'style' | 'children'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
  /** An area with buttons of its own inside, which stay within a screen reader's reach. */
  containsButtons?: boolean;
  /** Who taps on a button of a kind may go on with the next one that comes under the finger, such as the way back. */
  kind?: string;
  /** An option of a picker that saves at once: it counts as any other answer of a dialog. */
  savesAtOnce?: boolean;
}

/** Whether a dialog over the page holds the button. */
export const InModalContext = createContext(false);

/** Whatever can be tapped: dims while it is pressed, and shows the keyboard's focus. */
export function Pressable({
  style,
  onFocus,
  onBlur,
  children,
  containsButtons,
  kind,
  savesAtOnce,
  ...props
}: PressableProps) {
  const [hasFocus, setFocus] = useState(false);
  const [initialCounts] = useState(getTapCounts);
  const isInModal = useContext(InModalContext);
  const { onPress, role, 'aria-checked': checked, 'aria-selected': selected } = props;
  // What is chosen among buttons, browsers call pressed.
  const isPressed = Platform.OS === 'web' && !role && selected !== undefined;
  const isOption = role === 'option' && !savesAtOnce;
  const target = { initialCounts, kind, isInModal, isToggle: checked !== undefined, isOption };
  return (
    <NativePressable
      {...(containsButtons ? { role: 'group', accessible: false } : { role: 'button' })}
      {...(Platform.OS === 'web' && pressWithSpace(props))}
      {...props}
      {...(Platform.OS === 'web' && props.onLongPress && withoutClick(props))}
      {...(isPressed && { 'aria-selected': undefined, 'aria-pressed': selected })}
      onPress={onPress && (event => pressIfIntended(event, onPress, target))}
      onFocus={event => {
        setFocus(isKeyboardFocus(event));
        onFocus?.(event);
      }}
      onBlur={event => {
        setFocus(false);
        onBlur?.(event);
      }}
      style={({ pressed }) => [style, pressed && styles.pressed, hasFocus && styles.focus]}
    >
      {Platform.OS === 'web' && props.hitSlop ? <Reach slop={props.hitSlop} /> : null}
      {children}
    </NativePressable>
  );
}

/** The browser knows no `hitSlop`; there an unseen part of the button reaches beyond its edge. */
function Reach({ slop }: { slop: NonNullable<PressableProps['hitSlop']> }) {
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop;
  return <View style={{ position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left }} />;
}

/** The browser's space bar presses buttons alone: anywhere else, as on a check box, it would scroll the page. */
function pressWithSpace({ role = 'button', disabled, onPress }: NativePressableProps): object {
  if (role === 'button' || role === 'link') return {};
  return {
    onKeyDown: (event: any) => {
      if (event.key !== ' ' || event.target !== event.currentTarget) return;
      event.preventDefault();
      if (!disabled && !event.nativeEvent.repeat) onPress?.(event);
    },
  };
}

/** Some browsers make a click of a finger that has held a button: it would press what has opened under it. */
const withoutClick = ({ onLongPress }: NativePressableProps): NativePressableProps => ({
  onLongPress: event => {
    onLongPress?.(event);
    const lift = () => {
      for (const end of ['pointerup', 'pointercancel']) removeEventListener(end, lift, true);
      blockTaps(300);
    };
    for (const end of ['pointerup', 'pointercancel']) addEventListener(end, lift, true);
  },
});

const isKeyboardFocus = (event: any) => Platform.OS === 'web' && Boolean(event.target?.matches?.(':focus-visible'));

const styles = StyleSheet.create({
  pressed: { opacity: 0.65 },
  focus: { outlineWidth: 2, outlineStyle: 'solid', outlineColor: '#3F8FD2', outlineOffset: 1 },
});
