import { Switch as PlainSwitch, type SwitchProps, View } from 'react-native';
import { useDirtyTracking } from '@/core/screens/dirtyTracking';
import { Icon } from './Icon';
import { Pressable, type PressableProps } from './Pressable';
import { useThemeStyle } from './useThemeStyle';
import { ThemeVariables as v } from './variables';

interface ChoiceProps extends PressableProps {
  color?: string;
}

export function CheckBox({ checked = false, color, ...props }: ChoiceProps & { checked?: boolean }) {
  const { style } = useThemeStyle('checkBox', { checked });
  const handlePress = useDirtyTracking(props.onPress);
  const ownColor = color && { borderColor: color, ...(checked && { backgroundColor: color }) };
  return (
    <Pressable
      role="checkbox"
      aria-checked={checked}
      hitSlop={11}
      {...props}
      onPress={props.onPress && handlePress}
      style={[style, ownColor, props.style]}
    >
      {checked && <Icon name="checkmark" style={{ color: '#fff', fontSize: 16 }} />}
    </Pressable>
  );
}

export function Radio({ selected = false, color, ...props }: ChoiceProps & { selected?: boolean }) {
  const { style } = useThemeStyle('radio', { selected });
  const handlePress = useDirtyTracking(props.onPress);
  const dot = { width: 10, height: 10, borderRadius: 5, backgroundColor: color ?? style.borderColor };
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      hitSlop={11}
      {...props}
      onPress={props.onPress && handlePress}
      style={[style, props.style]}
    >
      {selected && <View style={dot} />}
    </Pressable>
  );
}

// In browsers, `activeThumbColor` colors the knob of a switch that is on.
const KNOB = { thumbColor: '#fff', activeThumbColor: '#fff' };

export function Switch(props: SwitchProps) {
  const { style } = useThemeStyle('switch', props);
  const handleChange = useDirtyTracking(props.onValueChange);
  return (
    <PlainSwitch
      {...KNOB}
      trackColor={{ false: '#c3c8cc', true: v.brandPrimary }}
      // On phones, screen readers only know this name.
      accessibilityLabel={props['aria-label']}
      {...props}
      onValueChange={handleChange}
      style={[style, props.style]}
    />
  );
}
