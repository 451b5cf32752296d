import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { showAlert } from '@/core/prompts';
import { NotificationHelper } from '@/core/push/NotificationHelper';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { HeaderButton } from '@/ui/components/frame/PageHeader';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Segment, SegmentButton, Text } from '@/ui/kit';
import { unreadMessagesCounted } from '../../shared/broadcasts';
import { type AppPushMessage, clearAllMessageSuccess, type MessageTab, messageList, selectTab } from './actions';
import { MessageRow } from './MessageRow';
import { openMessage } from './openMessage';

const TEXTS = 'screens.me.notificationMessageList';
const { actions } = messageList;

/** The member's push messages. The unread ones come from the server, the read ones are stored on this device. */
class NotificationMessageList extends AuthorizedScreen<typeof messageList> {
  readonly routeName = Routes.app.me.notificationMessageList;
  /** Tells other pages how many messages are unread, because they show a dot for them. */
  private broadcastUnreadCount = (_end: unknown, { unReadMessageList }: typeof messageList.initialState) => {
    this.dispatch(unreadMessagesCounted({ unread: unReadMessageList?.length ?? 0 }));
  };
  actionHandlers = createHandlers(messageList, {
    loadScreenView: { done: this.broadcastUnreadCount },
    removeMessage: { done: this.broadcastUnreadCount },
  });

  load = () => this.dispatch(actions.loadScreenViewAsync('', ENTITY_TYPE.ACCOUNT));

  private select = (tab: MessageTab) => {
    if (tab === this.props.localState.selectedTab) return;
    this.dispatch(selectTab(tab));
    if (tab === 'read') this.dispatch(actions.getStoredMessageListAsync());
  };

  private open = (message: AppPushMessage) => {
    // If the message is opened again before the reply arrives, don't store it a second time.
    const isRemoving = this.progress('removeMessage', String(message.id))?.isExecuting;
    if (this.props.localState.selectedTab === 'unread' && !isRemoving) {
      NotificationHelper.setStoreNotificationMessageData(message);
      this.dispatch(actions.removeMessageAsync(message));
    }
    openMessage(message);
  };

  private askToClear = () =>
    showAlert('', t(`${TEXTS}.areYouSureToRemoveAllMessages`), [
      { text: t(`${TEXTS}.ok`), onPress: this.clear },
      { text: t(`${TEXTS}.cancel`), style: 'cancel' },
    ]);
  private clear = () => {
    NotificationHelper.setNotificationMessageListData([]);
    this.dispatch(clearAllMessageSuccess());
  };

  private renderTab(tab: MessageTab) {
    const isSelected = tab === this.props.localState.selectedTab;
    return (
      <SegmentButton
        first={tab === 'unread'}
        last={tab === 'read'}
        active={isSelected}
        onPress={() => this.select(tab)}
      >
        <Text>{t(`${TEXTS}.${tab}`)}</Text>
      </SegmentButton>
    );
  }

  render() {
    const { selectedTab, unReadMessageList, readMessageList } = this.props.localState;
    const isRead = selectedTab === 'read';
    const load = this.progress(isRead ? 'getStoredMessageList' : 'loadScreenView');
    const messages = isRead ? load?.isDone && readMessageList : unReadMessageList;
    const emptyText = isRead ? 'noReadNotificationMessages' : 'noUnReadNotificationMessages';
    return (
      <ScreenFrame
        onBack={this.goBack}
        title={
          <Segment whiteHeader style={{ backgroundColor: 'transparent' }}>
            {this.renderTab('unread')}
            {this.renderTab('read')}
          </Segment>
        }
        right={
          isRead && (
            <HeaderButton icon="trash" label={t('screens.conversation.list.delete')} onPress={this.askToClear} />
          )
        }
        loading={load}
        onRetry={this.load}
        footer={<AdsUnit />}
      >
        {messages && (
          <PagedList
            key={selectedTab}
            data={messages}
            keyExtractor={({ id }) => `${id}`}
            renderItem={({ item }) => <MessageRow message={item} isRead={isRead} onPress={() => this.open(item)} />}
            ListEmptyComponent={<EmptyState picture="messages" text={t(`${TEXTS}.${emptyText}`)} />}
          />
        )}
      </ScreenFrame>
    );
  }
}

export const NotificationMessageListScreen = connectScreen(messageList, NotificationMessageList);
