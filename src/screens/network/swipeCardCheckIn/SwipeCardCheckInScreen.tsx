import { MemberReader } from '@/checkin/MemberReader';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { CardSwipePicture } from '@/images/CardSwipePicture';
import { Content, View } from '@/ui/kit';
import { Notice } from '../../shared/desk/Notice';
import { type DeskView, readerDeskSlice } from '../schoolDesk/operations';
import { SchoolDeskPage } from '../schoolDesk/SchoolDeskPage';

const TEXTS = 'screens.network.swipeCardCheckIn';
const slice = readerDeskSlice('swipeCardCheckIn', '/v4/views/mobile/network/loadcheckinscreen');

const disabledText = ({ network }: DeskView) => t(`${TEXTS}.SchoolSwipeCardFeatureDisabled`, { name: network?.name });

/** The school's desk, with a card reader. */
class SwipeCardCheckIn extends SchoolDeskPage {
  readonly routeName = Routes.app.main.network.swipeCardCheckIn;
  protected readonly actions = slice.actions;
  protected readonly texts = TEXTS;

  protected handleView(view: DeskView) {
    if (!view.enableSwipeCard) this.refuse(disabledText(view));
  }

  private renderNotice(view: DeskView) {
    if (!this.props.isConnected) return null;
    if (!view.enableSwipeCard) return <Notice isWarning text={disabledText(view)} />;
    return <Notice text={t(`${TEXTS}.CardSwipesConfigurationTips`)} />;
  }

  protected renderFinder(view: DeskView) {
    return (
      <Content grayBg>
        {this.renderNotice(view)}
        {view.enableSwipeCard ? (
          <MemberReader
            {...this.readerProps}
            reader="swipe"
            rules={view}
            tips={t(`${TEXTS}.SwipeCheckInTips`)}
            explain={() => t(`${TEXTS}.InvalidCard`)}
          />
        ) : (
          <View style={{ alignItems: 'center', padding: 20 }}>
            <CardSwipePicture />
          </View>
        )}
      </Content>
    );
  }
}

export const SwipeCardCheckInScreen = connectScreen(slice, SwipeCardCheckIn, ({ isConnected }) => ({ isConnected }));
