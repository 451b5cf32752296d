import { useState } from 'react';

import { ToastHelper } from '@/core/ToastHelper';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { FormRow, OVER_LABEL } from '@/ui/components/inputs/PickerRow';
import { Body, Button, Card, Container, Content, Footer, Input, Item, Label, Modal, Pressable, Text } from '@/ui/kit';

const TEXTS = 'screens.me.setting';

interface NameRowProps {
  firstName?: string;
  lastName?: string;
  /** The last requested name. The form starts with it. */
  requestedName?: readonly [firstName: string, lastName: string];
  onChange: (firstName: string, lastName: string) => void;
}

/** The member's name. A tap opens a form that requests another one. */
export function NameRow({ firstName = '', lastName = '', requestedName, onChange }: NameRowProps) {
  const [isOpen, setOpen] = useState(false);
  const [first = firstName, setFirst] = useState(requestedName?.[0]);
  const [last = lastName, setLast] = useState(requestedName?.[1]);
  const close = () => setOpen(false);
  const change = () => {
    close();
    if (!first || !last) ToastHelper.danger(t(`${TEXTS}.inputInvalidNameNote`));
    else if (first !== firstName || last !== lastName) onChange(first, last);
  };
  const label = t(`${TEXTS}.userName`);
  const shown = memberName({ firstName, lastName });
  return (
    <FormRow label={label}>
      <Pressable
        aria-label={`${label} ${shown}`}
        onPress={() => setOpen(true)}
        style={[OVER_LABEL, { minHeight: 44, justifyContent: 'center' }]}
      >
        <Text>{shown}</Text>
      </Pressable>
      <Modal visible={isOpen} animationType="slide" onRequestClose={close}>
        <Container grayBg>
          <PageHeader title={label} onBack={close} />
          <Content contentContainerStyle={{ padding: 12 }}>
            <Card HpaddingSml>
              <Item stackedLabel>
                <Label>{t(`${TEXTS}.firstName`)}</Label>
                <Input
                  aria-label={t(`${TEXTS}.firstName`)}
                  placeholder={firstName}
                  value={first}
                  onChangeText={setFirst}
                />
              </Item>
              <Item stackedLabel last>
                <Label>{t(`${TEXTS}.lastName`)}</Label>
                <Input aria-label={t(`${TEXTS}.lastName`)} placeholder={lastName} value={last} onChangeText={setLast} />
              </Item>
            </Card>
          </Content>
          <Footer withPadding>
            <Body>
              <Button full light onPress={close}>
                {t(`${TEXTS}.cancel`)}
              </Button>
              <Button full primary onPress={change}>
                {t(`${TEXTS}.ok`)}
              </Button>
            </Body>
          </Footer>
        </Container>
      </Modal>
    </FormRow>
  );
}
