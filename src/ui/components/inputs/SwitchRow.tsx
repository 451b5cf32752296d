import { Item, Switch, Text } from '@/ui/kit';

interface SwitchRowProps {
  label: string;
  value: boolean;
  last?: boolean;
  onChange: (value: boolean) => void;
}

export const SwitchRow = ({ label, value, last, onChange }: SwitchRowProps) => (
  <Item last={last}>
    <Text style={{ flex: 1 }}>{label}</Text>
    <Switch aria-label={label} value={value} onValueChange={onChange} />
  </Item>
);
