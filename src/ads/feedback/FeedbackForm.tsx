/*
 * Draws a controlled text form and keeps no state. The text comes in through `content` and each
 * edit goes out through `onChange`, so the parent owns it and can show it again after a failed
 * report. Neither button closes the dialog here; the parent's callbacks decide that.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { SITE_NAME } from '@/core/AppValues';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { Button, Item, Text } from '@/ui/kit';

/**
 * The form's scroll view uses `keyboardShouldPersistTaps="handled"`, so a tap on the chat button
 * works at once while the keyboard is open, instead of only closing the keyboard.
 */
interface FeedbackFormProps {
  content: string;
  onChange: (content: string) => void;
  /** Without it no chat is offered. */
  onOpenChat?: () => void;
  /**
   * `FeedbackPromptView` still reports the chosen stars here, but not the text typed so far.
   */
  onCancel: () => void;
  /**
   * Also called while `content` is empty. The form does not check it, so the receiver has to
   * refuse an empty text.
   */
  onSubmit: () => void;
}

/** Asks a member who is not content what went wrong. */
export const FeedbackForm = ({ content, onChange, onOpenChat, onCancel, onSubmit }: FeedbackFormProps) => (
  <>
    <Dialog.Body>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={{ gap: 12 }}>
        <Text>{t('screens.feedbackPromptView.feedback', { siteName: SITE_NAME })}</Text>
        <Item regular>
          <MultilineTextInput
            value={content}
            onChangeText={onChange}
            placeholder={t('screens.feedbackPromptView.feedbackPlaceholder')}
            autoCorrect={false}
            autoCapitalize="none"
            returnKeyType="go"
          />
        </Item>
        {onOpenChat && (
          <View style={styles.chat}>
            <Text style={{ flex: 1 }}>{t('screens.feedbackPromptView.liveChatButton')}</Text>
            <Button info onPress={onOpenChat}>
              {t('screens.feedbackPromptView.openOnlineChat')}
            </Button>
          </View>
        )}
      </ScrollView>
    </Dialog.Body>
    <Dialog.Footer>
      <Button warning full onPress={onCancel} style={{ flex: 1 }}>
        {t('screens.feedbackPromptView.cancel')}
      </Button>
      <Button primary full onPress={onSubmit} style={{ flex: 1 }}>
        {t('screens.feedbackPromptView.submit')}
      </Button>
    </Dialog.Footer>
  </>
);

const styles = StyleSheet.create({
  chat: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingTop: 12,
    borderTopWidth: 1,
    borderTopColor: '#d9d9d9',
  },
});
