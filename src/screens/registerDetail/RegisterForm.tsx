import dayjs from 'dayjs';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';
import { t } from '@/i18n';
import { DateDialog } from '@/ui/components/dates/DateDialog';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { CustomQuestions } from '@/ui/components/inputs/CustomQuestions';
import { Picker } from '@/ui/components/picker/Picker';
import { Item, Pressed, Text } from '@/ui/kit';
import type { RegisterVm, StatusOption } from '../register/RegisterService';
import { type Choices, Gender } from './choices';
import { gradYearOf, gradYears } from './gradYear';

const FIRST_YEAR = 1900;

interface RegisterFormProps {
  vm: RegisterVm;
  choices: Choices;
  onChange: (choices: Choices) => void;
  onSubmit: () => void;
}

/** What the chosen school asks. */
export function RegisterForm({ vm, choices, onChange, onSubmit }: RegisterFormProps) {
  const set = (change: Partial<Choices>) => onChange({ ...choices, ...change });
  const setStatus = (status: StatusOption | null) =>
    set(status ? { status, gradYear: gradYearOf(status) } : { status });
  const years = Array.from(
    { length: new Date().getFullYear() - FIRST_YEAR + 1 },
    (_, at) => new Date().getFullYear() - at,
  );
  const questions = vm.customizedQuestions ?? [];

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
      {!vm.hideStatusAndGradYear && (
        <>
          <Choice
            label={vm.statusLabel || t('screens.registerDetail.status')}
            value={choices.status}
            onChange={setStatus}
            options={vm.statusList.map(status => ({ label: status.displayName, value: status }))}
          />
          <Choice
            label={t('screens.registerDetail.gradYear')}
            value={choices.gradYear}
            onChange={gradYear => set({ gradYear })}
            options={gradYears(choices.gradYear)}
          />
        </>
      )}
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
      {questions.length > 0 && (
        <View style={{ paddingTop: 16 }}>
          <Text strong>{t('screens.registerDetail.customQuestion')}</Text>
          {vm.customRegistrationInfo ? (
            <AutoHeightWebView source={{ html: vm.customRegistrationInfo }} maxHeight={60} />
          ) : null}
          <CustomQuestions
            questions={questions}
            answers={choices.answers}
            onChange={answers => set({ answers })}
            onSubmit={onSubmit}
          />
        </View>
      )}
    </View>
  );
}

const Row = ({ label, children }: { label?: string; children: ReactNode }) => (
  <Item>
    {label ? (
      <Text muted numberOfLines={2} style={{ width: '42%', paddingRight: 8 }}>
        {label}
      </Text>
    ) : null}
    <View style={{ flex: 1 }}>{children}</View>
  </Item>
);

interface ChoiceProps<Value> {
  label?: string;
  value: Value | null;
  options: { label: string; value: Value }[];
  onChange: (value: Value | null) => void;
}

/** A row with a picker, whose first entry takes the choice back. */
function Choice<Value>({ label, value, options, onChange }: ChoiceProps<Value>) {
  const prompt = t('screens.registerDetail.pleaseSelect');
  return (
    <Row label={label}>
      <Picker selectedValue={value} onValueChange={onChange} placeholder={prompt} iosHeader={label}>
        <Picker.Item label={prompt} value={null} />
        {options.map(option => (
          <Picker.Item key={option.label} {...option} />
        ))}
      </Picker>
    </Row>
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
