import { Switch as PlainSwitch, type SwitchProps, View } from 'react-native';
import { useEntry } from '@/core/screens/noteEntry';
import { Icon } from './Icon';
import { Pressed, type PressedProps } from './Pressed';
import { useLook } from './useLook';
import { ThemeVariables as v } from './variables';

interface ChoiceProps extends PressedProps {
  color?: string;
}

export function CheckBox({ checked = false, color, ...props }: ChoiceProps & { checked?: boolean }) {
  const { style } = useLook('checkBox', { checked });
  const enter = useEntry(props.onPress);
  const ownColor = color && { borderColor: color, ...(checked && { backgroundColor: color }) };
  return (
    <Pressed
      role="checkbox"
      aria-checked={checked}
      hitSlop={11}
      {...props}
      onPress={props.onPress && enter}
      style={[style, ownColor, props.style]}
    >
      {checked && <Icon name="checkmark" style={{ color: '#fff', fontSize: 16 }} />}
    </Pressed>
  );
}

export function Radio({ selected = false, color, ...props }: ChoiceProps & { selected?: boolean }) {
  const { style } = useLook('radio', { selected });
  const enter = useEntry(props.onPress);
  const dot = { width: 10, height: 10, borderRadius: 5, backgroundColor: color ?? style.borderColor };
  return (
    <Pressed
      role="radio"
      aria-checked={selected}
      hitSlop={11}
      {...props}
      onPress={props.onPress && enter}
      style={[style, props.style]}
    >
      {selected && <View style={dot} />}
    </Pressed>
  );
}

// The browser colours the knob of a switch that is on by a property of its own.
const KNOB = { thumbColor: '#fff', activeThumbColor: '#fff' };

export function Switch(props: SwitchProps) {
  const { style } = useLook('switch', props);
  const enter = useEntry(props.onValueChange);
  return (
    <PlainSwitch
      {...KNOB}
      trackColor={{ false: '#c3c8cc', true: v.brandPrimary }}
      // On phones a switch has no name but this one.
      accessibilityLabel={props['aria-label']}
      {...props}
      onValueChange={enter}
      style={[style, props.style]}
    />
  );
}
