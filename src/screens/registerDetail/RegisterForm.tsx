import { View } from 'react-native';
import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import type { RegisterVm } from '../register/RegisterService';
import { BirthDate, BirthYear } from '../schoolForm/birth';
import { Choice } from '../schoolForm/Choice';
import { SchoolQuestions } from '../schoolForm/SchoolQuestions';
import { StatusChoice } from '../schoolForm/StatusChoice';
import { type Choices, Gender } from './choices';

const TEXTS = 'screens.registerDetail';

interface RegisterFormProps {
  vm: RegisterVm;
  choices: Choices;
  onChange: (choices: Choices) => void;
  onSubmit: () => void;
}

/** What the chosen school asks. */
export function RegisterForm({ vm, choices, onChange, onSubmit }: RegisterFormProps) {
  const set = (change: Partial<Choices>) => onChange({ ...choices, ...change });

  return (
    <View>
      <Choice
        label={t('screens.registerDetail.playAs')}
        value={choices.gender}
        onChange={gender => set({ gender })}
        options={[
          { label: t('screens.registerDetail.male'), value: Gender.MAN },
          { label: t('screens.registerDetail.female'), value: Gender.WOMAN },
          ...(vm.removeNonBinaryOption
            ? []
            : [{ label: t('screens.registerDetail.nonBinary'), value: Gender.NON_BINARY }]),
        ]}
      />
      {choices.gender === Gender.NON_BINARY && (
        <>
          <Text note style={{ paddingVertical: 10, lineHeight: 18 }}>
            {t('screens.registerDetail.nonBinaryContent')}
          </Text>
          <Choice
            value={choices.realGender}
            onChange={realGender => set({ realGender })}
            options={[
              { label: t('screens.registerDetail.MenLeagues'), value: Gender.MAN },
              { label: t('screens.registerDetail.WomenLeagues'), value: Gender.WOMAN },
            ]}
          />
        </>
      )}
      <StatusChoice vm={vm} texts={TEXTS} status={choices.status} gradYear={choices.gradYear} onChange={set} />
      {vm.showMonthday ? (
        <BirthDate value={choices.birthDate} onChange={birthDate => set({ birthDate })} />
      ) : (
        <BirthYear value={choices.birthYear} onChange={birthYear => set({ birthYear })} />
      )}
      <SchoolQuestions
        vm={vm}
        texts={TEXTS}
        answers={choices.answers}
        onChange={answers => set({ answers })}
        onSubmit={onSubmit}
      />
    </View>
  );
}
