import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Content, Icon, ListItem, Text } from '@/ui/kit';
import { addMember, updateParticipants } from './actions';
import { ParticipantGrid } from './ParticipantGrid';
import { SubjectDialog } from './SubjectDialog';

const { app } = Routes;
const TEXTS = 'screens.conversation.addMember';
const { actions } = addMember;

interface ViewState {
  subject: string;
  isEditing: boolean;
}

/** Shows and changes the participants and the subject of a conversation. */
class AddMember extends AuthorizedScreen<typeof addMember, object, ViewState> {
  readonly routeName = app.conversation.addMember;
  state: ViewState = { subject: this.navParams.subject ?? '', isEditing: false };

  actionHandlers = createHandlers(addMember, {
    removeMember: {
      done: ({ isCurUser }) => {
        if (isCurUser) NavigationService.resetToMainTab(app.conversation.list);
      },
      error: this.showMessage,
    },
    updateSubject: {
      done: ({ newSubject }) => this.setState({ subject: newSubject, isEditing: false }),
      error: this.showMessage,
    },
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    const { conversationId, participantsList = [] } = this.navParams;
    this.dispatch(updateParticipants(conversationId, participantsList));
    this.dispatch(actions.loadScreenViewAsync('', ENTITY_TYPE.CONVERSATION));
  }

  private remove = (memberId: string, isCurUser: boolean) =>
    this.dispatch(actions.removeMemberAsync(this.navParams.conversationId, memberId, isCurUser));

  private askToRemove = (memberId: string) =>
    showAlert('', t(`${TEXTS}.areYouSureToDeleteMember`), [
      { text: t(`${TEXTS}.ok`), onPress: () => this.remove(memberId, false) },
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
    ]);

  private findMember = () =>
    NavigationService.navigateToPage(app.discover.searchMember, {
      conversationId: this.navParams.conversationId,
      navigationActionBack: true,
    });

  private edit = () => this.setState({ isEditing: true });

  render() {
    const { userId, localState } = this.props;
    const { subject, isEditing } = this.state;
    const { conversationId, creatorId, isConversationMember } = this.navParams;
    const isGroup = localState.participants.length > 1;
    return (
      <ScreenFrame title={t(`${TEXTS}.conversationInfo`)} onBack={this.goBack} footer={<AdsUnit />}>
        <Content>
          <ParticipantGrid
            participants={localState.participants}
            onRemove={isConversationMember && isGroup && creatorId === userId ? this.askToRemove : undefined}
            onAdd={isConversationMember ? this.findMember : undefined}
          />
          <ListItem onPress={isConversationMember ? this.edit : undefined} style={styles.subject}>
            <Text muted>{t(`${TEXTS}.conversationSubject`)}</Text>
            <Text numberOfLines={1} style={styles.value}>
              {subject}
            </Text>
            {isConversationMember && <Icon name="chevron-forward" xs muted />}
          </ListItem>
          {isConversationMember && isGroup && (
            <View style={styles.leave}>
              <LoadingButton
                full
                danger
                isLoading={this.progress('removeMember')?.isExecuting}
                onPress={() => this.remove(userId!, true)}
              >
                {t(`${TEXTS}.leaveConversation`)}
              </LoadingButton>
            </View>
          )}
        </Content>
        {isEditing && (
          <SubjectDialog
            subject={subject}
            isSaving={this.progress('updateSubject')?.isExecuting}
            onSave={text => this.dispatch(actions.updateSubjectAsync(conversationId, text))}
            onClose={() => this.setState({ isEditing: false })}
          />
        )}
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({
  subject: { gap: 12, marginTop: 10 },
  value: { flex: 1, textAlign: 'right' },
  leave: { padding: 14, marginTop: 10 },
});

export const AddMemberScreen = connectScreen(addMember, AddMember);
