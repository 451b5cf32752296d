/*
 * Draws a label beside a switch. The parent holds the state, so a flip lasts only if `onChange`
 * leads to a new `value`.
 */
import { Item, Switch, Text } from '@/ui/kit';

interface SwitchRowProps {
  label: string;
  value: boolean;
  last?: boolean;
  disabled?: boolean;
  onChange: (value: boolean) => void;
}

export const SwitchRow = ({ label, value, last, disabled, onChange }: SwitchRowProps) => (
  <Item last={last}>
    <Text style={{ flex: 1, opacity: disabled ? 0.5 : 1 }}>{label}</Text>
    <Switch aria-label={label} value={value} disabled={disabled} onValueChange={onChange} />
  </Item>
);
