import dayjs from 'dayjs';
import { useState } from 'react';
import { View } from 'react-native';
import { t } from '@/i18n';
import { DateDialog } from '@/ui/components/dates/DateDialog';
import { Pressed, Text } from '@/ui/kit';
import type { RegisterVm } from '../register/RegisterService';
import { Choice, Row } from '../schoolForm/Choice';
import { SchoolQuestions } from '../schoolForm/SchoolQuestions';
import { StatusChoice } from '../schoolForm/StatusChoice';
import { type Choices, Gender } from './choices';

const FIRST_YEAR = 1900;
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
  const years = Array.from(
    { length: new Date().getFullYear() - FIRST_YEAR + 1 },
    (_, at) => new Date().getFullYear() - at,
  );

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
        <Choice
          label={t('screens.registerDetail.birthday')}
          value={choices.birthYear}
          onChange={birthYear => set({ birthYear })}
          options={years.map(year => ({ label: String(year), value: year }))}
        />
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

function BirthDate({ value, onChange }: { value: Date | null; onChange: (date: Date) => void }) {
  const [isOpen, setOpen] = useState(false);
  return (
    <Row label={t('screens.registerDetail.birthday')}>
      <Pressed onPress={() => setOpen(true)} style={{ minHeight: 44, justifyContent: 'center' }}>
        <Text muted={!value}>
          {value ? dayjs(value).format('MM-DD-YYYY') : t('screens.registerDetail.pleaseSelect')}
        </Text>
      </Pressed>
      <DateDialog
        visible={isOpen}
        value={value}
        title={t('screens.registerDetail.pickDate')}
        minDate={new Date(FIRST_YEAR, 0, 1)}
        maxDate={new Date()}
        startsWithYear={!value}
        onCancel={() => setOpen(false)}
        onConfirm={date => {
          setOpen(false);
          onChange(date);
        }}
      />
    </Row>
  );
}
