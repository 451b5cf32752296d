import { View } from 'react-native';
import { t } from '@/i18n';
import { BirthDate, BirthYear } from '../../shared/schoolForm/birth';
import { GenderChoice } from '../../shared/schoolForm/GenderChoice';
import { SchoolQuestions } from '../../shared/schoolForm/SchoolQuestions';
import { StatusChoice } from '../../shared/schoolForm/StatusChoice';
import type { RegisterVm } from '../register/service';
import type { Choices } from './choices';

const TEXTS = 'screens.registerDetail';

interface RegisterFormProps {
  vm: RegisterVm;
  choices: Choices;
  onChange: (choices: Choices) => void;
  onSubmit: () => void;
}

/** The questions of the chosen school. */
export function RegisterForm({ vm, choices, onChange, onSubmit }: RegisterFormProps) {
  const set = (change: Partial<Choices>) => onChange({ ...choices, ...change });

  return (
    <View>
      <GenderChoice
        label={t(`${TEXTS}.playAs`)}
        gender={choices.gender}
        realGender={choices.realGender}
        removeNonBinaryOption={vm.removeNonBinaryOption}
        onChange={set}
      />
      <StatusChoice vm={vm} texts={TEXTS} status={choices.status} gradYear={choices.gradYear} onChange={set} />
      {vm.showMonthday ? (
        <BirthDate value={choices.birthDate} onChange={birthDate => set({ birthDate })} />
      ) : (
        <BirthYear value={choices.birthYear} onChange={birthYear => set({ birthYear })} />
      )}
      <SchoolQuestions
        vm={vm}
        texts={TEXTS}
        noteHeight={60}
        answers={choices.answers}
        onChange={answers => set({ answers })}
        onSubmit={onSubmit}
      />
    </View>
  );
}
