import { StyleSheet, View } from 'react-native';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers, defineSlice, emptySlice } from '@/core/store/slice';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import type { GameMember } from '@/offline/gameRecord';
import { EditJerseyNumberService as service } from '@/offline/gameServices';
import { OptionPage } from '@/ui/components/picker/OptionPage';
import { Button, Icon, Text } from '@/ui/kit';
import { GameEditor } from '../GameEditor';
import { GameEditPage } from '../GameEditPage';
import { type GameEditorState, gameEdit, gameLoad, gameUpdateHandlers } from '../gameSlice';
import { MemberLine } from '../MemberLine';
import { TeamColumns } from '../TeamColumns';
import { NumberDialog } from './NumberDialog';

const TEXTS = 'screens.game.editJerseyNumber';
const TYPED = 'typed';
const NUMBERS = Array.from({ length: 99 }, (_, number) => ({ label: `# ${number}`, value: String(number) }));

const editJerseyNumber = defineSlice(
  TEXTS,
  emptySlice() as GameEditorState,
  {
    loadScreenView: gameLoad(service.loadScreenView, view => view.editGameScoreVm),
    updateJerseyNumber: gameEdit(service.updateJerseyNumber),
    resetJerseyNumbers: gameEdit(service.resetJerseyNumbers),
  },
  gameUpdateHandlers(),
);
const { actions } = editJerseyNumber;

interface State {
  /** The player whose number the user is choosing from the list, or typing. */
  choosing?: GameMember;
  typing?: GameMember;
}

/** Edits the jersey numbers of a game's players. */
class EditJerseyNumber extends GameEditor<typeof editJerseyNumber, object, State> {
  readonly routeName = Routes.app.game.editJerseyNumber;
  state: State = {};

  actionHandlers = createHandlers(editJerseyNumber, {
    updateJerseyNumber: { error: this.showError },
    resetJerseyNumbers: { error: this.showError },
  });

  load = () => this.dispatch(actions.loadScreenViewAsync(this.gameRef.gameId, this.gameRef.gameType));

  private choose = (member: GameMember, value: string) =>
    value === TYPED ? this.setState({ choosing: undefined, typing: member }) : this.save(member, value);
  private save = ({ teamMemberId }: GameMember, jerseyNumber: string) => {
    this.setState({ choosing: undefined, typing: undefined });
    this.dispatch(actions.updateJerseyNumberAsync({ teamMemberId, jerseyNumber, ...this.gameRef }));
  };

  private renderMember = (member: GameMember) => (
    <MemberLine key={member.teamMemberId} member={member} onPress={() => this.setState({ choosing: member })}>
      <View style={styles.number}>
        <Text style={{ flex: 1 }}>{`# ${member.jerseyNumber ?? ''}`}</Text>
        <Icon name="chevron-down" xs muted />
      </View>
    </MemberLine>
  );

  render() {
    const { viewModel } = this.props.localState;
    const { choosing, typing } = this.state;
    return (
      <GameEditPage
        game={viewModel}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        onRefresh={this.refresh}
        onBack={this.goBack}
        button={
          <Button small light onPress={() => this.dispatch(actions.resetJerseyNumbersAsync(this.gameRef))}>
            {t(`${TEXTS}.ResetJerseyNumbers`)}
          </Button>
        }
      >
        {viewModel && (
          <TeamColumns
            game={viewModel}
            noResult={t(`${TEXTS}.NoResult`)}
            noMembers={t(`${TEXTS}.NoMembers`)}
            renderMember={this.renderMember}
          />
        )}
        {choosing && (
          <OptionPage
            isOpen
            savesAtOnce
            title={memberName(choosing)}
            options={[{ label: t(`${TEXTS}.TypeInJerseyNum`), value: TYPED }, ...NUMBERS]}
            selectedValue={choosing.jerseyNumber}
            onChoose={value => this.choose(choosing, value)}
            onClose={() => this.setState({ choosing: undefined })}
          />
        )}
        {typing && (
          <NumberDialog
            name={memberName(typing)}
            onSave={number => this.save(typing, number)}
            onClose={() => this.setState({ typing: undefined })}
          />
        )}
      </GameEditPage>
    );
  }
}

const styles = StyleSheet.create({ number: { flexDirection: 'row', alignItems: 'center', minHeight: 24 } });

export const EditJerseyNumberScreen = connectScreen(editJerseyNumber, EditJerseyNumber);
