import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Content, Icon, ListItem, Text } from '@/ui/kit';
import { AppSizes } from '@/ui/styles';
import { MemberListDialog } from '../MemberListDialog';
import { MessageFact } from '../MessageFact';
import type { MemberFilter } from '../memberPages';
import { bodyHtml } from '../messageBody';
import { excludedIds, isGroup, RecipientType } from '../recipients';
import { type MessageHistoryDetailVm, type MessageHistoryRecipient, messageHistoryDetail } from './actions';
import { filterRows } from './filterRows';

const TEXTS = 'screens.network.messageHistoryDetail';
const { actions } = messageHistoryDetail;

interface ViewState {
  hidesFilters: boolean;
  hidesRecipients: boolean;
  showsMembers: boolean;
}

/** A message that a school's staff have sent, with its recipients. */
class MessageHistoryDetail extends AuthorizedScreen<typeof messageHistoryDetail, object, ViewState> {
  readonly routeName = Routes.app.main.network.messageHistoryDetail;
  state: ViewState = { hidesFilters: false, hidesRecipients: false, showsMembers: false };

  load = () => {
    const { networkId, messageHistoryId } = this.navParams;
    this.dispatch(actions.loadScreenViewAsync(networkId, ENTITY_TYPE.NETWORK, messageHistoryId));
  };

  private openMembers = ({ id, type }: MessageHistoryRecipient) => {
    const { networkId, messageHistoryId } = this.navParams;
    this.setState({ showsMembers: true });
    this.loadMembers({ idOrSql: id, type, firstName: '', lastName: '', networkId, messageHistoryId }, 1);
  };
  private loadMembers = (filter: MemberFilter, page: number) =>
    this.dispatch(actions.loadRecipientMemberAsync(filter, page));

  private renderRecipient = (recipient: MessageHistoryRecipient, index: number) => {
    const { type, desc, completeName, email } = recipient;
    return (
      <ListItem key={index} onPress={isGroup(type) ? () => this.openMembers(recipient) : undefined} style={{ gap: 10 }}>
        <Text style={{ flex: 1 }}>{type === RecipientType.MEMBER ? completeName : desc}</Text>
        {type === RecipientType.MEMBER && (
          <Text note numberOfLines={1} style={{ flex: 1 }}>
            {email}
          </Text>
        )}
        {isGroup(type) && <Icon name="people" xs muted />}
      </ListItem>
    );
  };

  private renderMessage({ replyTo, sendDateTimeStr, subject, body, filters, ...vm }: MessageHistoryDetailVm) {
    const { hidesFilters, hidesRecipients } = this.state;
    return (
      <Content>
        <View style={styles.card}>
          <MessageFact label={t(`${TEXTS}.ReplyTo`)} value={replyTo} />
          <MessageFact label={t(`${TEXTS}.Date`)} value={sendDateTimeStr} />
          <MessageFact label={t(`${TEXTS}.Subject`)} value={subject} />
          <MessageFact label={t(`${TEXTS}.Body`)}>
            <AutoHeightWebView source={{ html: bodyHtml(body) }} maxHeight={AppSizes.screen.height / 2} />
          </MessageFact>
        </View>
        {filters && (
          <Section
            title={t(`${TEXTS}.FiltersFromAllTab`)}
            isHidden={hidesFilters}
            onToggle={() => this.setState({ hidesFilters: !hidesFilters })}
          >
            <View style={styles.card}>
              {filterRows(filters).map(({ label, value }) => (
                <MessageFact key={label} wide label={label} value={value} />
              ))}
            </View>
          </Section>
        )}
        <Section
          title={t(`${TEXTS}.SentToNumMember`, { num: vm.sentToNum })}
          isHidden={hidesRecipients}
          onToggle={() => this.setState({ hidesRecipients: !hidesRecipients })}
        >
          {vm.recipients?.map(this.renderRecipient)}
        </Section>
      </Content>
    );
  }

  render() {
    const { viewModel, members } = this.props.localState;
    const excluded = excludedIds(viewModel?.excludedMembers);
    return (
      <ScreenFrame
        title={viewModel?.subject}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={<AdsUnit />}
      >
        {viewModel && this.renderMessage(viewModel)}
        {this.state.showsMembers && (
          <MemberListDialog
            title={t(`${TEXTS}.MemberList`)}
            members={members}
            load={this.progress('loadRecipientMember')}
            onLoad={this.loadMembers}
            onClose={() => this.setState({ showsMembers: false })}
            markTitle={t(`${TEXTS}.Excluded`)}
            renderMark={({ id }) => <Text>{excluded.includes(String(id)) ? '*' : ' '}</Text>}
          />
        )}
      </ScreenFrame>
    );
  }
}

interface SectionProps {
  title: string;
  isHidden: boolean;
  onToggle: () => void;
  children: ReactNode;
}

/** A part of the page. A tap on its heading hides it or shows it again. */
const Section = ({ title, isHidden, onToggle, children }: SectionProps) => (
  <>
    <ListItem itemDivider onPress={onToggle} aria-expanded={!isHidden} style={{ minHeight: 44 }}>
      <Text style={{ flex: 1 }}>{title}</Text>
      <Icon name={isHidden ? 'chevron-forward' : 'chevron-down'} xs muted />
    </ListItem>
    {!isHidden && children}
  </>
);

const styles = StyleSheet.create({ card: { paddingHorizontal: 12, paddingBottom: 8, backgroundColor: '#fff' } });

export const MessageHistoryDetailScreen = connectScreen(messageHistoryDetail, MessageHistoryDetail);
