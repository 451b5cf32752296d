import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import type { GameMember, Side } from '@/offline/gameRecord';
import { Button, CheckBox, Pressable, Text } from '@/ui/kit';
import { GameEditor } from '../GameEditor';
import { GameEditPage } from '../GameEditPage';
import { MemberLine } from '../MemberLine';
import { TeamColumns } from '../TeamColumns';
import { editAttendance } from './actions';

const { actions } = editAttendance;
const { game: gameRoutes, team } = Routes.app;
const TEXTS = 'screens.game.editAttendance';

const entriesOf = (members: GameMember[] = [], isPlayed?: boolean) =>
  members.map(({ memberId, played }) => ({ memberId, isPlayed: isPlayed ?? !!played }));

/** Staff tick which players came to the game. Each tick is saved at once. */
class GameEditAttendance extends GameEditor<typeof editAttendance, { isConnected?: boolean }> {
  readonly routeName = gameRoutes.editAttendance;

  actionHandlers = createHandlers(editAttendance, {
    updateTeamMembersAttendance: { error: this.showError },
  });

  load = () => this.dispatch(actions.loadScreenViewAsync(this.gameRef.gameId, this.gameRef.gameType));

  private save(side: Side, changed: { memberId: GameMember['memberId']; isPlayed: boolean }[]) {
    this.dispatch(
      actions.updateTeamMembersAttendanceAsync({
        ...this.gameRef,
        team1PlayersAttendance: side === 1 ? changed : [],
        team2PlayersAttendance: side === 2 ? changed : [],
      }),
    );
  }

  private addPlayers = (side: Side) => {
    const game = this.props.localState.viewModel!;
    NavigationService.navigateToPage(team.addPlayer, {
      teamId: game[`team${side}Id`] as string,
      teamName: game[`team${side}Name`],
      networkId: game.schoolId as string,
    });
  };

  private renderTop = (side: Side, members: GameMember[]) => {
    const isEverybody = members.every(({ played }) => played);
    const toggle = () => this.save(side, entriesOf(members, !isEverybody));
    // The teams of a playoff game may not be known yet.
    const hasTeam = !!this.props.localState.viewModel?.[`team${side}Id`];
    return (
      <>
        {this.props.isConnected && hasTeam && (
          <Button small primary bordered full onPress={() => this.addPlayers(side)}>
            {t(`${TEXTS}.AddPlayer`)}
          </Button>
        )}
        {members.length > 0 && (
          <Pressable containsButtons onPress={toggle} style={styles.all}>
            <CheckBox checked={isEverybody} onPress={toggle} aria-label={t(`${TEXTS}.AllAttendance`)} />
            <Text>{t(`${TEXTS}.AllAttendance`)}</Text>
          </Pressable>
        )}
      </>
    );
  };

  private renderMember = (member: GameMember, side: Side) => {
    const toggle = () => this.save(side, entriesOf([member], !member.played));
    return (
      <MemberLine
        key={member.teamMemberId}
        member={member}
        hasJersey={this.props.localState.viewModel?.useJerseyNumbers}
        onPress={toggle}
        left={<CheckBox checked={!!member.played} onPress={toggle} aria-label={memberName(member)} />}
      >
        <Text xs muted>{`${t(`${TEXTS}.GamePlayed`)} (${member.gamePlayed ?? 0})`}</Text>
      </MemberLine>
    );
  };

  render() {
    const { viewModel } = this.props.localState;
    return (
      <GameEditPage
        game={viewModel}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        onRefresh={this.refresh}
        onBack={this.goBack}
      >
        {viewModel && (
          <TeamColumns
            game={viewModel}
            noResult={t(`${TEXTS}.NoResult`)}
            noMembers={t(`${TEXTS}.NoMembers`)}
            renderTop={this.renderTop}
            renderMember={this.renderMember}
          />
        )}
      </GameEditPage>
    );
  }
}

const styles = {
  all: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingHorizontal: 8 },
} as const;

export const GameEditAttendanceScreen = connectScreen(editAttendance, GameEditAttendance, ({ isConnected }) => ({
  isConnected,
}));
