import { ScrollView, StyleSheet, View } from 'react-native';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, defineSlice, emptySlice, query } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Text } from '@/ui/kit';
import { loginAsMember } from '../loginAsMember';
import { AdminService, type SiteManagerMemberInfo } from '../service';

const { app } = Routes;
const FIELDS = ['userName', 'email', 'gender', 'cellPhone', 'homePhone'] as const;

const memberDetails = defineSlice(
  'admin.memberDetails',
  emptySlice(),
  {
    loadMemberInfo: query(AdminService.getMemberInfo),
    switchMember: loginAsMember,
  },
  {},
  { prefix: 'screens.admin.memberDetails' },
);

/** A member's account, with a button to use the app as that member. */
class MemberDetails extends AuthorizedScreen<typeof memberDetails> {
  readonly routeName = app.admin.memberDetails;
  private readonly id: string = this.navParams.id;

  actionHandlers = createHandlers(memberDetails, {
    switchMember: { error: this.showError },
  });

  load = () => this.dispatch(memberDetails.actions.loadMemberInfoAsync(this.id));
  private actAsMember = () => this.dispatch(memberDetails.actions.switchMemberAsync(this.id));

  render() {
    const load = this.progress('loadMemberInfo');
    const member: SiteManagerMemberInfo = load?.data ?? {};
    return (
      <ScreenFrame
        title={t('screens.admin.memberDetails.memberDetails')}
        onBack={this.goBack}
        loading={load}
        onRetry={this.load}
      >
        {load?.isDone && (
          <>
            <ScrollView contentContainerStyle={styles.page}>
              {FIELDS.map(field => (
                <View key={field} style={styles.row}>
                  <Text muted style={styles.label}>
                    {t(`screens.admin.memberDetails.${field}`)}
                  </Text>
                  <Text style={{ flex: 1 }}>{member[field]}</Text>
                </View>
              ))}
            </ScrollView>
            <View style={styles.page}>
              <LoadingButton
                primary
                small
                full
                isLoading={this.progress('switchMember')?.isExecuting}
                onPress={this.actAsMember}
              >
                {t('screens.admin.memberDetails.login')}
              </LoadingButton>
            </View>
          </>
        )}
      </ScreenFrame>
    );
  }
}

const styles = StyleSheet.create({
  page: { padding: 10, gap: 8 },
  row: { flexDirection: 'row', gap: 10, padding: 12, borderRadius: 8, backgroundColor: '#fff' },
  label: { width: 90 },
});

export const MemberDetailsScreen = connectScreen(memberDetails, MemberDetails);
