import { Platform } from 'react-native';
import { Touchable } from 'react-native-gesture-handler';
import { type PressableProps, recordTap } from '@/ui/kit';

interface CountButtonProps
  extends Pick<PressableProps, 'aria-label' | 'aria-selected' | 'disabled' | 'style' | 'children'> {
  onPress?: () => void;
}

/** A button that works while other fingers touch the screen. React Native's own buttons work one at a time. */
export const CountButton = ({
  'aria-label': label,
  'aria-selected': selected,
  onPress,
  ...props
}: CountButtonProps) => (
  <Touchable
    {...props}
    exclusive={false}
    activeOpacity={0.65}
    accessible
    accessibilityRole="button"
    accessibilityLabel={label}
    accessibilityState={{ selected, disabled: props.disabled ?? false }}
    onPress={tap => {
      // Tell `Pressable` about this tap, so that it ignores a tap on a question that has just appeared under the
      // finger. On iOS this isn't needed, because the system shows the questions. Its touches also use another clock.
      if (Platform.OS === 'android') {
        recordTap({ pageX: tap.absoluteX, pageY: tap.absoluteY, timeStamp: performance.now() });
      }
      onPress?.();
    }}
  />
);
