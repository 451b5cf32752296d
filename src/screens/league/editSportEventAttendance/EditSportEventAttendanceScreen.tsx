import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Content } from '@/ui/kit';
import { EventTeams } from '../event/EventTeams';
import { hasTeamsOrStarts, teamsOf } from '../event/teams';
import { type AttendingTeam, EVERYBODY, type EventTeamMember, editAttendance, membersOf, saveKeyOf } from './actions';
import { TeamAttendance } from './TeamAttendance';

const { actions } = editAttendance;
const TEXTS = 'screens.league.editSportEventAttendance';

/**
 * Staff enter who took part in an event. Each tap is saved at once, and the ticks show what the server has accepted.
 */
class EditSportEventAttendance extends AuthorizedScreen<typeof editAttendance> {
  readonly routeName = Routes.app.league.editSportEventAttendance;

  actionHandlers = createHandlers(editAttendance, {
    updateTeamMembersAttendance: { error: this.showError },
  });

  load = () => {
    const { leagueId, sportEventId } = this.navParams;
    this.dispatch(actions.loadScreenViewAsync(leagueId, ENTITY_TYPE.LEAGUE, sportEventId));
  };

  private save = (members: EventTeamMember[], isPlayed: boolean) => {
    const { sportEventId } = this.navParams;
    const membersAttendance = members.map(({ teamId, memberId }) => ({ teamId, memberId, isPlayed }));
    this.dispatch(actions.updateTeamMembersAttendanceAsync({ sportEventId, membersAttendance }));
  };

  private toggleTeam = ({ teamId, teamCheckStatus }: AttendingTeam) => {
    const shown = teamsOf(this.props.pageStore.state.viewModel!.editAttendanceVm!);
    const members = shown.filter(team => team.teamId === teamId).flatMap(membersOf);
    this.save(members, teamCheckStatus !== EVERYBODY);
  };
  private toggleMember = (member: EventTeamMember) => this.save([member], !member.isPlayed);
  private isSaving = (members: EventTeamMember[]) =>
    !!this.progress('updateTeamMembersAttendance', saveKeyOf(members))?.isExecuting;

  render() {
    const { viewModel } = this.props.localState;
    const vm = viewModel?.editAttendanceVm;
    const isFilled = !!vm && hasTeamsOrStarts(vm);
    return (
      <ScreenFrame
        title={isFilled ? vm.eventSubject : t(`${TEXTS}.sportEvent`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        footer={isFilled && <AdsUnit />}
      >
        {viewModel && !isFilled && <EmptyState picture="teams" text={t(`${TEXTS}.noTeam`)} />}
        {isFilled && (
          <MarkDirtyContext value={neverDirty}>
            <Content>
              <EventTeams
                {...vm}
                startText={t(`${TEXTS}.staggerTime`)}
                renderTeam={team => (
                  <TeamAttendance
                    key={team.teamId}
                    team={team}
                    isSaving={this.isSaving}
                    onToggleTeam={this.toggleTeam}
                    onToggleMember={this.toggleMember}
                  />
                )}
              />
            </Content>
          </MarkDirtyContext>
        )}
      </ScreenFrame>
    );
  }
}

export const EditSportEventAttendanceScreen = connectScreen(editAttendance, EditSportEventAttendance);
