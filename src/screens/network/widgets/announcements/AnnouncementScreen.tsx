import { AdsUnit } from '@/ads/AdsUnit';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, emptySlice } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Content, Icon, Text } from '@/ui/kit';
import { Section } from '../Section';
import type { AnnouncementVO } from './records';

const announcement = defineSlice('screens.network.widgets.announcements.detail', emptySlice(), {});

/** One announcement. It comes with the page's parameters, so nothing is loaded. */
class Announcement extends PublicScreen<typeof announcement> {
  readonly routeName = Routes.app.main.network.widgets.announcements.detail;

  render() {
    const { annTitle, annDetail, dateStr }: Partial<AnnouncementVO> = this.navParams.annVO ?? {};
    return (
      <ScreenFrame
        title={annTitle || t('screens.network.widgets.announcements.detail.announcements')}
        onBack={this.goBack}
        footer={<AdsUnit />}
      >
        <Content grayBg>
          <Section title={t('screens.network.widgets.announcements.detail.date')}>
            <Icon name="time-outline" muted style={{ width: 35 }} />
            <Text>{dateStr}</Text>
          </Section>
          <Section title={t('screens.network.widgets.announcements.detail.details')}>
            {annDetail ? (
              <AutoHeightWebView source={{ html: annDetail }} containerStyle={{ flex: 1 }} />
            ) : (
              <Text note>{t('screens.network.widgets.announcements.detail.noContent')}</Text>
            )}
          </Section>
        </Content>
      </ScreenFrame>
    );
  }
}

export const AnnouncementScreen = connectScreen(announcement, Announcement);
