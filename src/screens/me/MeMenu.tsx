import { StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { NavigationService, type RouteTarget } from '@/core/navigation/NavigationService';
import type { ParamsOf } from '@/core/navigation/pageParams';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { MenuCard, type MenuCardProps } from '@/ui/components/lists/MenuCard';
import { ListItem, Text } from '@/ui/kit';
import { MemberRecord } from '../shared/member/MemberRecord';
import { NO_GAMES } from '../shared/member/records';
import type { MemberBasicInfoReply } from './service';

const { app } = Routes;
const TEXTS = 'screens.me.default';
const open =
  <Route extends RouteTarget>(route: Route, ...params: ParamsOf<Route>) =>
  () =>
    NavigationService.navigateToPage(route, ...params);
const openChat = () => openExternal(`${AppConfig.SITE_BASE}/MobileApp/LiveChat.aspx`);

interface MeMenuProps {
  member: MemberBasicInfoReply;
  onSignOut: () => void;
  /** For a super administrator who acts as the member. */
  onGoBackToAdmin?: () => void;
}

/** The member's results in sports, and the links to the member's own pages. */
export function MeMenu({ member, onSignOut, onGoBackToAdmin }: MeMenuProps) {
  const { memberId, userName } = member.memberBasicInfo;
  const isUnderReview = AppConfig.IS_APP_UNDER_REVIEW;
  return (
    <View style={styles.menu}>
      <View style={styles.record}>
        <MemberRecord standing={member.memberStanding ?? NO_GAMES} texts={TEXTS} />
      </View>
      {!isUnderReview && (
        <MenuCard
          icon="star"
          title={t(`${TEXTS}.becomeHero`)}
          note={t(`${TEXTS}.CoolSpecialFeatureForYou`)}
          onPress={open(app.me.becomeHero)}
        />
      )}
      <MenuCard
        icon="ribbon"
        title={t(`${TEXTS}.myPerformance`)}
        note={t(`${TEXTS}.performanceView`)}
        onPress={open(app.main.player, { memberId, memberName: userName })}
      />
      <View style={styles.gap} />
      <Entry icon="settings" name="profileSetting" onPress={open(app.me.setting)} />
      <Entry icon="newspaper" name="notificationSetting" onPress={open(app.me.notification)} />
      <Entry icon="card" name="myVirtualIdCard" onPress={open(app.me.virtualIdCard)} />
      <Entry icon="barcode" name="myBarcode" onPress={open(app.me.barcode)} />
      {!isUnderReview && (
        <>
          <Entry icon="people" name="memberships" onPress={open(app.me.memberships)} />
          <Entry icon="reader" name="myPayments" onPress={open(app.me.myPayPackages)} />
        </>
      )}
      {member.isAnyAdmin && <Entry icon="cloud-download" name="offlineData" onPress={open(app.offlineManageHome)} />}
      {member.enableOnlineChat && <Entry icon="help-circle" name="onlineChat" onPress={openChat} />}
      <View style={styles.gap} />
      <MenuCard title={t(`${TEXTS}.about`)} onPress={open(app.aboutQuelvaris)} />
      {onGoBackToAdmin && <Line text={t(`${TEXTS}.goBackToMorvastel`)} onPress={onGoBackToAdmin} />}
      <Line text={t(`${TEXTS}.signOut`)} onPress={onSignOut} />
    </View>
  );
}

interface EntryProps extends Omit<MenuCardProps, 'title' | 'note'> {
  name:
    | 'profileSetting'
    | 'notificationSetting'
    | 'myVirtualIdCard'
    | 'myBarcode'
    | 'memberships'
    | 'myPayments'
    | 'offlineData'
    | 'onlineChat';
}

/** The title and the note come from the texts, for example from `profileSetting` and `profileSettingNote`. */
const Entry = ({ name, ...card }: EntryProps) => (
  <MenuCard {...card} title={t(`${TEXTS}.${name}`)} note={t(`${TEXTS}.${name}Note`)} />
);

const Line = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <ListItem noBorder onPress={onPress} style={styles.line}>
    <Text grey>{text}</Text>
  </ListItem>
);

const styles = StyleSheet.create({
  menu: { padding: 10, gap: 8 },
  record: { borderRadius: 8, backgroundColor: '#fff' },
  gap: { height: 12 },
  line: { justifyContent: 'center', borderRadius: 8 },
});
