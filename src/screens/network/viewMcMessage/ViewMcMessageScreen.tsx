import { StyleSheet, View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Body, Button, Content, Footer } from '@/ui/kit';
import { MessageFact } from '../MessageFact';
import { bodyHtml } from '../messageBody';
import { viewMcMessage } from './actions';

const { app } = Routes;
const TEXTS = 'screens.network.viewMcMessage';

/** A message that the member has received from a school's staff. */
class ViewMcMessage extends AuthorizedScreen<typeof viewMcMessage> {
  readonly routeName = app.main.network.viewMcMessage;

  load = () => {
    const { networkId, messageHistoryId } = this.navParams;
    this.dispatch(viewMcMessage.actions.loadScreenViewAsync(networkId, ENTITY_TYPE.NETWORK, messageHistoryId));
  };

  private reply = () => {
    const { sentBy, subject } = this.props.localState.viewModel!;
    NavigationService.navigateToPage(app.conversation.chat, {
      conversationId: null,
      members: [{ id: sentBy }],
      subject,
    });
  };

  render() {
    const { viewModel } = this.props.localState;
    return (
      <ScreenFrame
        title={viewModel?.subject}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={
          <>
            <AdsUnit />
            {!!viewModel?.canReply && (
              <Footer withPadding>
                <Body>
                  <Button full primary onPress={this.reply}>
                    {t(`${TEXTS}.Reply`)}
                  </Button>
                </Body>
              </Footer>
            )}
          </>
        }
      >
        {viewModel && (
          <Content>
            <View style={styles.card}>
              <MessageFact label={t(`${TEXTS}.Date`)} value={viewModel.sendDate?.resultText} />
              <MessageFact label={t(`${TEXTS}.Subject`)} value={viewModel.subject} />
              <AutoHeightWebView source={{ html: bodyHtml(viewModel.body) }} />
            </View>
          </Content>
        )}
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({ card: { paddingHorizontal: 12, paddingBottom: 12, backgroundColor: '#fff' } });

export const ViewMcMessageScreen = connectScreen(viewMcMessage, ViewMcMessage);
