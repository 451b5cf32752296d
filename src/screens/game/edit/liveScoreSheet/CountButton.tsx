import { Platform } from 'react-native';
import { Touchable } from 'react-native-gesture-handler';
import { type PressableProps, recordTap } from '@/ui/kit';

interface CountButtonProps
  extends Pick<PressableProps, 'aria-label' | 'aria-selected' | 'disabled' | 'style' | 'children'> {
  onPress?: () => void;
}

/** A button whose taps count while other fingers touch the glass: React Native presses one button at a time. */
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
      // On iOS the system asks what comes up by itself, and its touches go by another clock.
      if (Platform.OS === 'android') {
        recordTap({ pageX: tap.absoluteX, pageY: tap.absoluteY, timeStamp: performance.now() });
      }
      onPress?.();
    }}
  />
);
