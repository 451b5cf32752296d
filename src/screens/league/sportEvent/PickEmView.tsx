import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Button, Icon, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { MatchLine } from '../event/MatchLine';
import { OpenGame } from '../event/OpenGame';
import { gamesOf } from '../event/picks';
import type { TeamPrediction, ViewSportEventVm } from '../event/records';
import type { PickEmState } from './actions';
import { ClosedGame } from './ClosedGame';

const TEXTS = 'screens.league.sportEvent';

interface PickEmViewProps {
  viewModel: ViewSportEventVm & { allPredicts?: TeamPrediction[] };
  state: PickEmState;
  onPick: (key: string, value: string) => void;
  onShowAll: (showAll: boolean) => void;
}

/** The pick'em contest: the predictions of the member's team, and the winners after each game. */
export function PickEmView({ viewModel, state, onPick, onShowAll }: PickEmViewProps) {
  const { currentUserInThisEvent: isIn = false, currentUserCanEdit, allPredicts = [], pickEmGameGroups } = viewModel;
  const { pickemWinnerDic, realWinnerDic, showAll } = state;
  const saved = viewModel.currentUserPickEmSelectedResult ?? {};
  const hasClosed = gamesOf(viewModel).some(game => !game.canPredict);
  return (
    <>
      {isIn && !currentUserCanEdit && (
        <View style={styles.notice}>
          <Text xs center>
            {t(`${TEXTS}.OnlyAdminCanEdit`)}
          </Text>
        </View>
      )}
      {hasClosed && allPredicts.length > 0 && (
        <Button full info aria-expanded={showAll} onPress={() => onShowAll(!showAll)} style={styles.showAll}>
          <Icon name={showAll ? 'remove-circle' : 'add-circle'} />
          <Text>{t(`${TEXTS}.ShowAllPrediction`)}</Text>
        </Button>
      )}
      {pickEmGameGroups?.map(({ gameDate, gameTime, gameList }) => (
        <Fragment key={`${gameDate} ${gameTime}`}>
          <ListHeader text={`${gameDate} @ ${gameTime}`} />
          {(gameList ?? []).map(game => (
            <View key={game.id} style={styles.game}>
              <MatchLine game={game} isOver={!game.canPredict} />
              {game.canPredict ? (
                isIn && <OpenGame game={game} picks={{ ...saved, ...pickemWinnerDic }} onPick={onPick} />
              ) : (
                <ClosedGame
                  game={game}
                  winners={realWinnerDic}
                  picks={isIn ? saved : undefined}
                  predictions={showAll ? allPredicts : []}
                />
              )}
            </View>
          ))}
        </Fragment>
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  notice: { paddingVertical: 6, paddingHorizontal: 10, backgroundColor: AppColors.brand.warning },
  showAll: { margin: 10 },
  game: { padding: 12, gap: 8, marginBottom: 6, backgroundColor: '#fff' },
});
