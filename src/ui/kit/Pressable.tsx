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
  /** The area contains other buttons. VoiceOver then offers those, and the area itself only with an `areaLabel`. */
  containsButtons?: boolean;
  /** For screen readers: names what an area with other buttons opens. Example: "View Falcons". */
  areaLabel?: string;
  /** Buttons of the same kind count as one button, so the user can tap quickly through several pages. Example: Back. */
  kind?: string;
  /** For an option that is saved at once. In a new dialog it ignores a hurried tap, as other buttons do. */
  savesAtOnce?: boolean;
}

/** Whether the button is in a dialog. */
export const InModalContext = createContext(false);

/** Base of everything that can be tapped. Dims while it is pressed, and shows the keyboard's focus. */
export function Pressable({
  style,
  onFocus,
  onBlur,
  children,
  containsButtons,
  areaLabel,
  kind,
  savesAtOnce,
  ...props
}: PressableProps) {
  const [hasFocus, setFocus] = useState(false);
  const [initialCounts] = useState(getTapCounts);
  const isInModal = useContext(InModalContext);
  const { onPress, role, 'aria-checked': checked } = props;
  const isOption = role === 'option' && !savesAtOnce;
  const target = { initialCounts, kind, isInModal, isToggle: checked !== undefined, isOption };
  return (
    <NativePressable
      {...(containsButtons ? { role: 'group', accessible: false } : { role: 'button' })}
      {...(Platform.OS === 'web' && containsButtons && { 'aria-label': areaLabel })}
      {...(Platform.OS === 'web' && pressWithSpace({ role: containsButtons ? 'group' : 'button', ...props }))}
      {...props}
      {...(Platform.OS === 'web' && props.onLongPress && withoutClick(props))}
      {...(Platform.OS === 'web' && chosenState(props))}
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
      {/* iPhones offer either a button or the buttons in it. So the area gets its own button, behind the others. */}
      {Platform.OS === 'ios' && containsButtons && areaLabel ? (
        <View
          accessible
          role="button"
          aria-label={areaLabel}
          onAccessibilityTap={pressWithoutTap(props)}
          style={styles.area}
        />
      ) : null}
      {children}
    </NativePressable>
  );
}

/**
 * The `onAccessibilityTap` of a button that lies under others. Without it, VoiceOver taps the middle of the button, and
 * so presses whatever lies above. The same would happen if a disabled button had no `onAccessibilityTap`.
 */
export const pressWithoutTap =
  ({ disabled, onPress }: Pick<NativePressableProps, 'disabled' | 'onPress'>) =>
  (event?: any) => {
    if (!disabled) onPress?.(event);
  };

/**
 * Browsers ignore `aria-selected` on buttons, and on options outside a list box. So a chosen button is `aria-pressed`
 * there, and an option is a `radio`.
 */
function chosenState({ role, 'aria-selected': isChosen }: NativePressableProps): object {
  if (role === 'option') return { role: 'radio', 'aria-selected': undefined, 'aria-checked': !!isChosen };
  return role || isChosen === undefined ? {} : { 'aria-selected': undefined, 'aria-pressed': isChosen };
}

/** Browsers ignore `hitSlop`. Instead, an invisible part of the button extends beyond its edge. */
function Reach({ slop }: { slop: NonNullable<PressableProps['hitSlop']> }) {
  const {
    top = 0,
    right = 0,
    bottom = 0,
    left = 0,
  } = typeof slop === 'number' ? { top: slop, right: slop, bottom: slop, left: slop } : slop;
  return <View style={{ position: 'absolute', top: -top, right: -right, bottom: -bottom, left: -left }} />;
}

/** In browsers the space bar only presses buttons. On a check box, for example, it would scroll the page instead. */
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

/** Some browsers send a click after a long press. That click would press whatever has opened under the finger. */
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
  area: StyleSheet.absoluteFill,
  pressed: { opacity: 0.65 },
  focus: { outlineWidth: 2, outlineStyle: 'solid', outlineColor: '#3F8FD2', outlineOffset: 1 },
});
