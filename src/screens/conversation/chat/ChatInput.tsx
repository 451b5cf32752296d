import { Keyboard, Platform, StyleSheet, View } from 'react-native';
import { NoteEntry, noteNothing } from '@/core/screens/noteEntry';
import { t } from '@/i18n';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { Icon, Pressed, Spinner } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { EmojiPicker } from '../emoji/EmojiPicker';

const TEXTS = 'screens.conversation.chat';

interface ChatInputProps {
  text: string;
  onText: (text: string) => void;
  onSend: () => void;
  isSending: boolean;
  showEmojiPicker: boolean;
  onShowEmojiPicker: (isShown: boolean) => void;
  onEmoji: (emoji: string) => void;
  onEmojiBackspace: () => void;
}

/** Where a message is written, with the emoji keyboard below it. */
export const ChatInput = ({ text, onText, onSend, isSending, showEmojiPicker, ...props }: ChatInputProps) => {
  const color = AppColors.brand.primary;
  const toggleEmoji = () => {
    Keyboard.dismiss();
    props.onShowEmojiPicker(!showEmojiPicker);
  };
  return (
    <>
      <View style={styles.bar}>
        <NoteEntry value={noteNothing}>
          <MultilineTextInput
            value={text}
            onChangeText={onText}
            onFocus={() => props.onShowEmojiPicker(false)}
            placeholder={t(`${TEXTS}.inputMessage`)}
            numberOfLines={1}
            style={[styles.field, GROWS]}
          />
        </NoteEntry>
        <Pressed
          onPress={toggleEmoji}
          aria-label={t(`${TEXTS}.emoji`)}
          aria-expanded={showEmojiPicker}
          style={styles.button}
        >
          <Icon name="happy-outline" style={{ fontSize: 24, color }} />
        </Pressed>
        <Pressed
          onPress={onSend}
          disabled={isSending}
          aria-label={t(`${TEXTS}.send`)}
          aria-busy={isSending}
          style={styles.button}
        >
          {isSending ? <Spinner color={color} /> : <Icon name="paper-plane" style={{ fontSize: 24, color }} />}
        </Pressed>
      </View>
      <EmojiPicker show={showEmojiPicker} onEmoji={props.onEmoji} onBackspace={props.onEmojiBackspace} />
    </>
  );
};

/** Phones do this by themselves. */
const GROWS = Platform.select({ web: { fieldSizing: 'content' } as object });

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    paddingHorizontal: 6,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: '#b2b2b2',
    backgroundColor: '#fff',
  },
  field: { minHeight: 48, maxHeight: 120, paddingVertical: 13, fontSize: 16, boxShadow: 'none' },
  button: { width: 44, height: 48, alignItems: 'center', justifyContent: 'center' },
});
