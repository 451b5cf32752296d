import { useState } from 'react';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { Picker } from '@/ui/components/picker/Picker';
import { Card, CheckBox, Form, Icon, Input, Item, Label, ListItem, Radio, Switch, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { LONG } from './samples';

const SPORTS = [
  { id: 1, name: 'Volleyball' },
  { id: 2, name: '羽毛球' },
  { id: 3, name: LONG },
];

export function FieldsSection() {
  const [isOn, setOn] = useState(true);
  const [sport, setSport] = useState<number>();
  const toggle = () => setOn(!isOn);
  return (
    <Card HVpaddingXS>
      <Form>
        <Item>
          <Icon name="mail" xs muted />
          <Input placeholder="E-mail" />
        </Item>
        <Item error>
          <Input placeholder="Password" secureTextEntry defaultValue="secret" />
          <Icon name="close-circle" xs style={{ color: AppColors.brand.danger }} />
        </Item>
        <Item stackedLabel>
          <Label>{SPORTS[0]!.name}</Label>
          <Input defaultValue={LONG} />
        </Item>
        <Item regular>
          <MultilineTextInput placeholder="Message" />
        </Item>
        <Item last>
          <Picker selectedValue={sport} onValueChange={setSport} iosHeader="Sport">
            {SPORTS.map(({ id, name }) => (
              <Picker.Item key={id} label={name} value={id} />
            ))}
          </Picker>
        </Item>
      </Form>
      <ListItem onPress={toggle}>
        <CheckBox checked={isOn} onPress={toggle} aria-label="Substitute" />
        <Text>Play as a substitute</Text>
      </ListItem>
      <ListItem last style={{ gap: 14 }}>
        <Radio selected={isOn} onPress={toggle} aria-label="Yes" />
        <Radio selected={!isOn} onPress={toggle} aria-label="No" />
        <Switch value={isOn} onValueChange={setOn} aria-label="Reminders" />
      </ListItem>
    </Card>
  );
}
