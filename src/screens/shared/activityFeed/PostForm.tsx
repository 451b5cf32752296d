import { ScrollView, StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { t } from '@/i18n';
import { AboveKeyboard } from '@/ui/components/frame/AboveKeyboard';
import { HeaderButton, PageHeader } from '@/ui/components/frame/PageHeader';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Container, Icon, Modal, Pressable, Switch, Text, ThemeVariables } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { PostDraft } from './actions';
import { DraftPhoto } from './DraftPhoto';

const TEXTS = 'screens.components.activityFeed';

interface PostFormProps {
  draft: PostDraft;
  /** Whether members can comment on this feed's posts. */
  enableReply: boolean;
  isSending?: boolean;
  isRemoving?: boolean;
  onChange: (fields: Partial<PostDraft>) => void;
  onPickPhoto: () => void;
  onRemovePhoto: (serverPath: string) => void;
  onSend: () => void;
}

/** The form for a new post. It can be sent when its photos are uploaded. */
export function PostForm({ draft, enableReply, isSending, isRemoving, onChange, ...on }: PostFormProps) {
  const { postActivityMessage: text, postActivityPhotos: photos, postAllowReply } = draft;
  const isUploading = photos.some(({ serverPath }) => !serverPath);
  const close = () => onChange({ showPostActivityModal: false });
  return (
    <Modal animationType="fade" onRequestClose={close}>
      <AboveKeyboard endsWithRoom>
        <Container>
          <PageHeader
            title={t(`${TEXTS}.postActivity`)}
            right={<HeaderButton icon="close" label={t('components.frame.close')} onPress={close} />}
          />
          <ScrollView contentContainerStyle={styles.form} keyboardShouldPersistTaps="handled">
            <MultilineTextInput
              autoFocus
              value={text}
              onChangeText={postActivityMessage => onChange({ postActivityMessage })}
              placeholder={t(`${TEXTS}.postMessageIntro`)}
              autoCorrect={false}
              autoCapitalize="none"
              style={styles.text}
            />
            {photos.length > 0 && (
              <View style={styles.photos}>
                {photos.map(photo => (
                  <DraftPhoto
                    key={photo.id}
                    photo={photo}
                    disabled={isRemoving}
                    onRemove={() => on.onRemovePhoto(photo.serverPath!)}
                  />
                ))}
              </View>
            )}
          </ScrollView>
          <View style={styles.bar}>
            <Pressable
              onPress={on.onPickPhoto}
              // The form closes when the post is sent. On iOS it couldn't close under an open photo picker.
              disabled={isSending}
              hitSlop={8}
              aria-label={t('utils.imagePicker.imagePickerTitle')}
            >
              <Icon name="camera" muted />
            </Pressable>
            <View style={{ flex: 1 }} />
            {enableReply && (
              <>
                <Text>{t(`${TEXTS}.allowReplies`)}</Text>
                <Switch
                  value={postAllowReply}
                  onValueChange={value => onChange({ postAllowReply: value })}
                  aria-label={t(`${TEXTS}.allowReplies`)}
                />
              </>
            )}
          </View>
          <View style={styles.buttons}>
            <Button light onPress={close} style={{ flex: 1 }}>
              {t(`${TEXTS}.cancel`)}
            </Button>
            <LoadingButton primary isLoading={isSending || isUploading} onPress={on.onSend} style={{ flex: 1 }}>
              {t(`${TEXTS}.post`)}
            </LoadingButton>
          </View>
          <AdsUnit />
        </Container>
      </AboveKeyboard>
    </Modal>
  );
}

const styles = StyleSheet.create({
  form: { flexGrow: 1, padding: 12, gap: 12 },
  text: { minHeight: 180, padding: 10, borderWidth: 1, borderColor: AppColors.border, borderRadius: 6 },
  photos: { flexDirection: 'row', flexWrap: 'wrap', gap: 12 },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    minHeight: 50,
    paddingHorizontal: 14,
    borderTopWidth: 1,
    borderTopColor: ThemeVariables.listBorderColor,
  },
  buttons: { flexDirection: 'row', gap: 8, padding: 10 },
});
