import { type ReactNode, useState } from 'react';
import { type KeyboardTypeOptions, StyleSheet, View } from 'react-native';
import { isEmail, isFilled } from '@/core/validators';
import { t } from '@/i18n';
import { CustomQuestions, markMissing } from '@/ui/components/inputs/CustomQuestions';
import { showFormErrors } from '@/ui/components/inputs/showFormErrors';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, Text } from '@/ui/kit';
import { BirthDate, BirthYear } from '../schoolForm/birth';
import { GenderChoice } from '../schoolForm/GenderChoice';
import type { AddMemberTexts } from '../schoolForm/records';
import { StatusChoice } from '../schoolForm/StatusChoice';
import { hasBirthday, type NewMember, newMemberOf, newMemberProblems, newMemberRequest } from './newMember';
import type { AddMemberVm, SearchCriteria } from './records';
import { WaiverChoice } from './WaiverChoice';

const KEYBOARDS: Record<string, KeyboardTypeOptions> = { email: 'email-address', sid: 'ascii-capable' };

interface NewMemberFormProps {
  texts: AddMemberTexts;
  vm: AddMemberVm;
  /** The search that has found nobody. */
  criteria: SearchCriteria;
  /** The school's data about the person with this student ID. */
  known?: Partial<NewMember>;
  isSending?: boolean;
  onCreate: (account: ReturnType<typeof newMemberRequest>) => void;
  onCancel: () => void;
  /** Further rows, below the student ID. */
  children?: ReactNode;
}

/** Creates an account for somebody whom the search hasn't found, and adds them at once. */
export function NewMemberForm({ texts, vm, criteria, known, isSending, ...props }: NewMemberFormProps) {
  const { onCreate, onCancel, children } = props;
  const [member, setMember] = useState(() => ({ ...newMemberOf(criteria, vm), ...known }));
  const [isChecked, setChecked] = useState(false);
  const change = (fields: Partial<NewMember>) => setMember(now => ({ ...now, ...fields }));

  const create = () => {
    setChecked(true);
    change({ answers: markMissing(member.answers) });
    if (!showFormErrors(newMemberProblems(member, vm, texts))) onCreate(newMemberRequest(member, vm));
  };
  const field = (name: 'firstName' | 'lastName' | 'email' | 'sid', label: string, isValid = true) => (
    <TextRow
      label={label}
      placeholder={label}
      value={member[name]}
      isInvalid={!isValid}
      wasSubmitted={isChecked}
      returnKeyType="next"
      keyboardType={KEYBOARDS[name]}
      onChangeText={text => change({ [name]: text })}
    />
  );

  const isBirthdayMissing = isChecked && !hasBirthday(member, vm);

  return (
    <View style={styles.form}>
      <Text danger style={{ paddingVertical: 8, lineHeight: 20 }}>
        {t(`${texts}.noMemberFound`)}
      </Text>
      {field('firstName', t(`${texts}.firstName`), isFilled(member.firstName))}
      {field('lastName', t(`${texts}.lastName`), isFilled(member.lastName))}
      <GenderChoice
        label={t(`${texts}.gender`)}
        leagueLabel={t(`${texts}.nonBinaryInfo`)}
        gender={member.gender}
        realGender={member.realGender}
        removeNonBinaryOption={vm.removeNonBinaryOption}
        isPreset
        onChange={change}
      />
      {field('email', t(`${texts}.email`), isFilled(member.email) && isEmail(member.email))}
      {field('sid', vm.sidAlias)}
      {children}
      {vm.showMonthday ? (
        <BirthDate
          label={t(`${texts}.birthDate`)}
          value={member.birthDate}
          isMissing={isBirthdayMissing}
          onChange={birthDate => change({ birthDate })}
        />
      ) : (
        <>
          <BirthYear
            label={t(`${texts}.birthDate`)}
            value={member.birthYear}
            isPreset
            isMissing={isBirthdayMissing}
            onChange={birthYear => change({ birthYear })}
          />
          <Text note style={{ paddingTop: 6 }}>
            {t(`${texts}.onlyBirthYearRequired`)}
          </Text>
        </>
      )}
      <StatusChoice
        vm={vm}
        texts={texts}
        status={member.status}
        gradYear={member.gradYear}
        isPreset
        prompt=""
        onChange={change}
      />
      <CustomQuestions
        questions={vm.customQuestions ?? []}
        answers={member.answers}
        placeholder={t(`${texts}.customQuestion`)}
        onChange={answers => change({ answers })}
      />
      <WaiverChoice
        texts={texts}
        value={member.waiverOption}
        isNew
        onChange={waiverOption => change({ waiverOption })}
      />
      <View style={styles.buttons}>
        <Button full light disabled={isSending} onPress={onCancel} style={{ flex: 1 }}>
          {t(`${texts}.cancel`)}
        </Button>
        <LoadingButton full primary isLoading={isSending} onPress={create} style={{ flex: 1 }}>
          {t(`${texts}.createAndAdd`)}
        </LoadingButton>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  form: { paddingHorizontal: 14, backgroundColor: '#fff' },
  buttons: { flexDirection: 'row', gap: 8, paddingVertical: 16 },
});
