import { explainCode, MemberReader } from '@/checkin/MemberReader';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { Content } from '@/ui/kit';
import { type DeskView, readerDeskSlice } from '../schoolDesk/operations';
import { SchoolDeskPage } from '../schoolDesk/SchoolDeskPage';

const TEXTS = 'screens.network.checkInByMemberId';
const slice = readerDeskSlice('checkInByMemberId', '/v3/views/mobile/network/loadcheckinbymemberidscreen');

/** The school's desk, with the camera: members show the code of their ID card or a student card. */
class CheckInByMemberId extends SchoolDeskPage {
  readonly routeName = Routes.app.main.network.checkInByMemberId;
  protected readonly actions = slice.actions;
  protected readonly texts = TEXTS;

  protected renderFinder(view: DeskView) {
    return (
      <Content grayBg>
        <MemberReader
          {...this.readerProps}
          reader="scan"
          rules={view}
          tips={t(`${TEXTS}.ScanQRCodeCheckInTips`)}
          explain={explainCode}
        />
      </Content>
    );
  }
}

export const CheckInByMemberIdScreen = connectScreen(slice, CheckInByMemberId);
