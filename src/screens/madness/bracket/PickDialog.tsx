import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { SlotRow } from '../../shared/bracket/GameBox';
import { FormInput } from '../FormInput';
import type { MadnessBracketState } from './actions';
import { type Place, slotOf } from './picks';
import type { MadnessBracket } from './records';

const TEXTS = 'screens.madness.bracket';
type Form = MadnessBracketState['screenState'];

interface PickDialogProps {
  vm: MadnessBracket;
  form: Form;
  isBusy?: boolean;
  onChange: (fields: Partial<Form>) => void;
  onChangeScore: (place: Place, text: string) => void;
  onSave: () => void;
  onClose: () => void;
}

/** The member picks the winner of a game here, or the score of the final. */
export function PickDialog({ vm, form, isBusy, onChange, onChangeScore, onSave, onClose }: PickDialogProps) {
  const game = form.currentGame;
  if (!game) return null;
  const isFinal = !!game.isLastMatchup;

  const team = (place: Place) => {
    const slot = slotOf(vm, game, place);
    const isChosen = !!slot.id && slot.id === form.selectTeamId;
    return (
      <Pressable
        role="radio"
        aria-checked={isChosen}
        disabled={!slot.id || isFinal}
        onPress={() => onChange({ selectTeamId: slot.id })}
        style={[styles.team, isChosen && { borderColor: AppColors.brand.warning }]}
      >
        <SlotRow slot={{ ...slot, hasWon: false }} />
      </Pressable>
    );
  };
  const score = (place: Place) => {
    const label = t(`${TEXTS}.Team${place}Score`);
    return (
      <View style={{ flex: 1, gap: 4 }}>
        <Text muted numberOfLines={1}>
          {label}
        </Text>
        <FormInput
          value={form[`team${place}Score`]}
          placeholder={label}
          keyboardType="number-pad"
          isInvalid={form[`isTeam${place}ScoreTouched`] && !form[`isTeam${place}ScoreValid`]}
          onChangeText={text => onChangeScore(place, text)}
          onBlur={() => onChange({ [`isTeam${place}ScoreTouched`]: true })}
        />
      </View>
    );
  };
  return (
    <Dialog visible={form.show} isSending={isBusy} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text>{t(isFinal ? `${TEXTS}.PredictScore` : `${TEXTS}.PredictWinner`)}</Text>
      </Dialog.Header>
      <Dialog.Body style={{ gap: 12 }}>
        <Text muted style={{ lineHeight: 20 }}>
          {t(isFinal ? `${TEXTS}.EnterScore` : `${TEXTS}.SelectWinner`)}
        </Text>
        <Text muted>{game.vMatchId}</Text>
        <View style={{ gap: 6 }}>
          {team(1)}
          <Text muted center>
            {t(`${TEXTS}.Vs`)}
          </Text>
          {team(2)}
        </View>
        {isFinal && (
          <View style={{ flexDirection: 'row', gap: 10 }}>
            {score(1)}
            {score(2)}
          </View>
        )}
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={onClose} style={{ flex: 1 }}>
          {t(`${TEXTS}.Close`)}
        </Button>
        <LoadingButton full primary isLoading={isBusy} onPress={onSave} style={{ flex: 1 }}>
          {t(`${TEXTS}.Save`)}
        </LoadingButton>
      </Dialog.Footer>
    </Dialog>
  );
}

const styles = StyleSheet.create({
  team: { paddingVertical: 6, borderWidth: 2, borderColor: AppColors.textGreyDark, borderRadius: 4 },
});
