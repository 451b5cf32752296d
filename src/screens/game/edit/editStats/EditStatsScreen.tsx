import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import type { GameMember, Side } from '@/offline/gameRecord';
import { Icon } from '@/ui/kit';
import { GameEditor } from '../GameEditor';
import { GameEditPage } from '../GameEditPage';
import { gameMenuSlice } from '../gameSlice';
import { MemberLine } from '../MemberLine';
import { StatsTip } from '../StatsTip';
import { TeamColumns } from '../TeamColumns';

const { game } = Routes.app;
const TEXTS = 'screens.game.editStats';

const editStats = gameMenuSlice(TEXTS);

/** Lists the players of a game. A tap on a player opens their statistics. */
class EditStats extends GameEditor<typeof editStats> {
  readonly routeName = game.editStats;

  load = () => this.dispatch(editStats.actions.loadScreenViewAsync(this.gameRef.gameId, this.gameRef.gameType));

  private renderMember = (member: GameMember, side: Side) => {
    const { gameId, gameType } = this.navParams;
    const { teamMemberId } = member;
    return (
      <MemberLine
        key={teamMemberId}
        member={member}
        hasJersey={this.props.localState.viewModel?.useJerseyNumbers}
        onPress={() => NavigationService.navigateToPage(game.editMemberStats, { gameId, gameType, teamMemberId })}
        isMirrored={side === 2}
        right={<Icon name="create" muted style={{ fontSize: 18 }} />}
      />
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
          <>
            <StatsTip text={t(`${TEXTS}.Tips`)} />
            <TeamColumns
              game={viewModel}
              noResult={t(`${TEXTS}.NoResult`)}
              noMembers={t(`${TEXTS}.NoMembers`)}
              renderMember={this.renderMember}
            />
          </>
        )}
      </GameEditPage>
    );
  }
}

export const EditStatsScreen = connectScreen(editStats, EditStats);
