import { useState } from 'react';

import { ToastHelper } from '@/core/ToastHelper';
import { t } from '@/i18n';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Body, Button, Container, Content, Footer, Input, Item, Modal } from '@/ui/kit';

const TEXTS = 'screens.conversation.addMember';

interface SubjectDialogProps {
  subject: string;
  isSaving?: boolean;
  onSave: (subject: string) => void;
  onClose: () => void;
}

/** Stays open until the new subject is saved. */
export function SubjectDialog({ subject, isSaving, onSave, onClose }: SubjectDialogProps) {
  const [text, setText] = useState(subject);
  const save = () => {
    if (text) onSave(text);
    else ToastHelper.danger({ text: t(`${TEXTS}.blankSubjectAlert`), position: 'center' });
  };
  return (
    <Modal visible animationType="slide" onRequestClose={onClose}>
      <Container>
        <PageHeader title={t(`${TEXTS}.updateSubject`)} onBack={onClose} />
        <Content contentContainerStyle={{ padding: 14 }}>
          <Item regular>
            <Input
              value={text}
              onChangeText={setText}
              onSubmitEditing={save}
              accessibilityLabel={t(`${TEXTS}.conversationSubject`)}
              autoFocus
            />
          </Item>
        </Content>
        <Footer withPadding>
          <Body>
            <Button full light onPress={onClose}>
              {t('screens.me.setting.cancel')}
            </Button>
            <LoadingButton full primary isLoading={isSaving} onPress={save}>
              {t('screens.me.setting.ok')}
            </LoadingButton>
          </Body>
        </Footer>
      </Container>
    </Modal>
  );
}
