import { setStringAsync } from 'expo-clipboard';
import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { forgetUnconfirmed, isInFlight } from '@/core/api/sendOnce';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { callHost, showAlert } from '@/core/prompts';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionActions } from '@/core/session/actions';
import { createHandlers } from '@/core/store/slice';
import { ToastHelper } from '@/core/ToastHelper';
import { plainText } from '@/core/utils/messageHtml';
import { t } from '@/i18n';
import { AboveKeyboard } from '@/ui/components/frame/AboveKeyboard';
import { HeaderButton } from '@/ui/components/frame/PageHeader';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { Title } from '@/ui/kit';
import { EmojiHelper } from '../emoji/EmojiHelper';
import { NO_SUBJECT, subjectOf } from '../records';
import { SignalrHelper } from '../SignalrHelper';
import { chat, stopTyping } from './actions';
import { ChatInput } from './ChatInput';
import { drafts, withoutSent } from './drafts';
import type { ChatEntry } from './entries';
import { MessageList } from './MessageList';
import { type ChatMember, newChatKey } from './service';

const { app } = Routes;
const TEXTS = 'screens.conversation.chat';
const { actions } = chat;

/** How many messages a load requests. It grows whenever older messages are loaded, for all chats. */
let historyTop = 15;
const STEP = 10;
/** How long "is typing" is shown, and the shortest time between two notices that the member is typing. */
const TYPING = 3000;

interface ViewState {
  text: string;
  showEmojiPicker: boolean;
}

/** A conversation. A new one is created by its first message. */
class Chat extends AuthorizedScreen<typeof chat, object, ViewState> {
  readonly routeName = app.conversation.chat;
  state: ViewState = { text: '', showEmojiPicker: false };

  private readonly members: ChatMember[] = this.navParams.members ?? [];
  private conversationId: string = this.navParams.conversationId ?? '';
  private typingSentAt = 0;
  private typingTimer?: ReturnType<typeof setTimeout>;
  private stopReconnecting?: () => void;

  actionHandlers = createHandlers(chat, {
    loadViewModel: {
      done: (_record, { messages }) => {
        // The conversation is read now, so the number of unread messages has changed.
        this.dispatch(SessionActions.loadCountsAsync());
        // The reply to a removal was lost, but the message is gone. Finish the removal, so that others see it too.
        const removal = this.progress('removeMessage');
        if (removal?.error?.isUnreachable && messages.every(({ id }) => id !== removal.messageId)) {
          this.remove(removal.messageId);
        }
      },
    },
    sendNewMessage: {
      done: ({ text }) => this.clearSent(text),
      error: this.showMessage,
    },
    createNewConversation: {
      done: ({ text: sent, data }) => {
        // Text that the user has typed since then belongs to the new conversation.
        const { text } = this.state;
        this.setText('');
        this.conversationId = data?.conversationId ?? '';
        this.setText(withoutSent(text, sent));
        this.load();
      },
      error: this.showMessage,
    },
    removeMessage: { error: this.showMessage },
  });

  componentDidMount() {
    super.componentDidMount();
    if (!this.hasAccess()) return;
    this.dispatch(actions.loadScreenViewAsync('', ENTITY_TYPE.CONVERSATION));
    SignalrHelper.initialize();
    this.stopReconnecting = SignalrHelper.reconnectWhileVisible(this.props.navigation);
    drafts.load(this.draftKey).then(draft => this.setState(({ text }) => ({ text: draft + text }), this.resumeSending));
  }

  componentDidUpdate(before: Readonly<typeof this.props>) {
    super.componentDidUpdate(before);
    const { typing, outdated } = this.props.localState;
    if (outdated > before.localState.outdated) this.load();
    if (!typing || typing === before.localState.typing) return;
    clearTimeout(this.typingTimer);
    this.typingTimer = setTimeout(() => this.dispatch(stopTyping()), TYPING);
  }

  componentWillUnmount() {
    clearTimeout(this.typingTimer);
    this.stopReconnecting?.();
    SignalrHelper.attemptStop();
    super.componentWillUnmount();
  }

  private get draftKey() {
    return this.conversationId || newChatKey(this.members);
  }

  load = () => {
    const { changes } = this.props.pageStore.state;
    if (this.conversationId) this.dispatch(actions.loadViewModelAsync(this.conversationId, historyTop, changes.length));
  };

  private loadOlder = () => {
    const [oldest] = this.props.localState.messages;
    if (!oldest) return;
    // After a failure, the same step is repeated.
    if (!this.progress('loadHistoricalMessages')?.error) historyTop += STEP;
    this.dispatch(actions.loadHistoricalMessagesAsync(this.conversationId, historyTop, oldest.id));
  };

  private setText = (text: string) => {
    forgetUnconfirmed(this.draftKey);
    if (text) callHost('toast', toast => toast.hide(t(`${TEXTS}.noMessageBodyAlert`)));
    this.setState({ text });
    drafts.save(this.draftKey, text);
  };
  private clearSent = (sent: string) => this.setText(withoutSent(this.state.text, sent));

  private type = (text: string) => {
    this.setText(text);
    if (!text || !this.conversationId || Date.now() - this.typingSentAt < TYPING) return;
    this.typingSentAt = Date.now();
    SignalrHelper.notify('Typing', this.conversationId);
  };

  /** If the message is still pending when the user returns, `send` waits for its reply, and doesn't send it again. */
  private resumeSending = () => {
    if (isInFlight(this.draftKey, this.state.text)) this.send();
  };

  /** The text stays in the field until the server has received it. */
  private send = () => {
    const { text } = this.state;
    if (!text.trim()) {
      ToastHelper.danger({ text: t(`${TEXTS}.noMessageBodyAlert`), position: 'center' });
    } else if (this.conversationId) {
      const { viewModel, messages } = this.props.localState;
      this.dispatch(actions.sendNewMessageAsync(this.conversationId, text, viewModel ? messages : undefined));
    } else {
      const subject = this.navParams.subject || NO_SUBJECT;
      this.dispatch(actions.createNewConversationAsync({ subject, members: this.members }, text));
    }
  };

  private remove = (id: string) =>
    this.dispatch(actions.removeMessageAsync(this.conversationId, id, this.props.pageStore.state.messages));

  private showOptions = ({ id, html, userId }: ChatEntry) => {
    const copy = { text: t(`${TEXTS}.copy`), onPress: () => void setStringAsync(plainText(html)) };
    const remove = {
      text: t(`${TEXTS}.delete`),
      style: 'destructive',
      onPress: () => this.remove(id),
    } as const;
    const cancel = { text: t(`${TEXTS}.cancel`), style: 'cancel' } as const;
    showAlert(t(`${TEXTS}.option`), '', userId === this.props.userId ? [copy, remove, cancel] : [copy, cancel], true);
  };

  private showEmojiPicker = (showEmojiPicker: boolean) => this.setState({ showEmojiPicker });
  private hideEmojiPicker = () => this.showEmojiPicker(false);

  private openInfo = () => {
    const { subject, creatorId, participantsList } = this.props.localState.viewModel!;
    NavigationService.navigateToPage(app.conversation.addMember, {
      conversationId: this.conversationId,
      isConversationMember: this.isMember,
      subject,
      creatorId,
      participantsList,
    });
  };

  private get isMember(): boolean {
    const { conversationId, isConversationMember } = this.navParams;
    return !conversationId || !!isConversationMember || !!this.props.localState.viewModel?.isConversationMember;
  }

  private renderTitle() {
    const { subject, participantsList } = this.props.localState.viewModel ?? {};
    const others = participantsList?.length ?? 0;
    const names = this.members.map(({ name }) => name);
    const title = [subject, subjectOf(this.navParams.subject, names)].find(one => one && one !== NO_SUBJECT);
    return (
      <View style={{ flexDirection: 'row', maxWidth: '100%' }}>
        <Title style={{ flexShrink: 1 }}>{title ?? t(`${TEXTS}.subject`)}</Title>
        {others > 1 && <Title style={{ flexShrink: 0, marginLeft: 5 }}>{`(${others + 1})`}</Title>}
      </View>
    );
  }

  render() {
    const { text, showEmojiPicker } = this.state;
    const { viewModel, messages, olderCount, typing } = this.props.localState;
    const isGroup = (viewModel?.participantsList?.length ?? 0) > 1;
    const isSending = this.isRunning('sendNewMessage', 'createNewConversation');
    return (
      <AboveKeyboard endsWithRoom>
        <ScreenFrame
          title={this.renderTitle()}
          onBack={this.goBack}
          right={
            viewModel && (
              <HeaderButton
                icon={isGroup ? 'people' : 'person'}
                label={t('screens.conversation.addMember.conversationInfo')}
                onPress={this.openInfo}
              />
            )
          }
          loading={!viewModel && this.progress('loadViewModel')}
          onRetry={this.load}
          footer={
            <>
              {this.isMember && (
                <ChatInput
                  text={text}
                  onText={this.type}
                  onSend={this.send}
                  isSending={isSending}
                  showEmojiPicker={showEmojiPicker}
                  onShowEmojiPicker={this.showEmojiPicker}
                  onEmoji={emoji => this.setText(this.state.text + emoji)}
                  onEmojiBackspace={() => this.setText(EmojiHelper.withoutLastSymbol(this.state.text))}
                />
              )}
              <AdsUnit />
            </>
          }
        >
          {viewModel && (
            <MessageList
              messages={messages}
              hasOlder={olderCount > 0}
              userId={this.props.userId}
              typingText={typing ? `${typing.fromUserName} ${t(`${TEXTS}.isTyping`)}` : undefined}
              loadingMore={this.progress('loadHistoricalMessages')}
              onLoadMore={this.loadOlder}
              onPress={this.hideEmojiPicker}
              onLongPress={this.showOptions}
            />
          )}
        </ScreenFrame>
      </AboveKeyboard>
    );
  }
}

export const ChatScreen = connectScreen(chat, Chat);
