import { Pressable as NativePressable, StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { AboveKeyboard } from '@/ui/components/frame/AboveKeyboard';
import { Input, Modal, pressIfIntended } from '@/ui/kit';
import { AppColors, IPhoneXHelper } from '@/ui/styles';
import { WIDEST_PAGE } from '@/ui/styles/pageWidth';

interface CommentInputProps {
  text: string;
  onText: (text: string) => void;
  onSend: () => void;
  onClose: () => void;
}

/** A text field above the keyboard. The keyboard's return key sends the comment. */
export function CommentInput({ text, onText, onSend, onClose }: CommentInputProps) {
  return (
    <Modal transparent onRequestClose={onClose}>
      <AboveKeyboard endsWithRoom>
        <NativePressable
          onPress={event => pressIfIntended(event, onClose)}
          aria-label={t('components.frame.close')}
          style={styles.outside}
        />
        <View style={styles.line}>
          <Input
            autoFocus
            value={text}
            onChangeText={onText}
            placeholder={t('screens.components.activityFeed.inputReplies')}
            returnKeyType="send"
            submitBehavior="submit"
            blurOnSubmit={false} // browsers ignore `submitBehavior`
            onSubmitEditing={onSend}
          />
        </View>
      </AboveKeyboard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  outside: { flex: 1, backgroundColor: 'rgba(0,0,0,.2)' },
  line: {
    flexDirection: 'row',
    width: '100%',
    maxWidth: WIDEST_PAGE,
    alignSelf: 'center',
    paddingHorizontal: 10,
    borderTopWidth: 1,
    borderTopColor: AppColors.border,
    backgroundColor: '#fff',
    // If the user has connected a keyboard, an iPhone shows no other one, and its home bar lies here.
    ...IPhoneXHelper.fitForFooter,
  },
});
