import type { ReactNode } from 'react';
import { View } from 'react-native';
import { t } from '@/i18n';
import { PickerRow } from '@/ui/components/inputs/PickerRow';
import { SwitchRow } from '@/ui/components/inputs/SwitchRow';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { Card, Text } from '@/ui/kit';
import { Consent } from '../schoolForm/waiver';
import { detailProblems, formatPhone } from './problems';
import type { SignUpInputs, SignUpVm } from './records';
import { SIGN_UP_TEXTS, type SignUpTable } from './texts';

/** The properties of each part of the form. */
export interface SignUpPart<Inputs extends SignUpInputs = SignUpInputs> {
  vm: SignUpVm;
  inputs: Inputs;
  onChange(fields: Partial<Inputs>): void;
  /** The user has tried to continue, so the form marks what is wrong. */
  isChecked: boolean;
  table: SignUpTable;
}

export const Section = ({ title, note, children }: { title?: string; note?: string; children: ReactNode }) => (
  <View style={{ gap: 6 }}>
    {title && <Text muted>{title}</Text>}
    {note && <Text note>{note}</Text>}
    <Card style={{ paddingHorizontal: 14 }}>{children}</Card>
  </View>
);

/** The e-mail address, the student ID, and a text field that the school has named. */
export function PersonalFields({ vm, inputs, onChange, isChecked, table }: SignUpPart) {
  const { sid, additionalInfo, showEmail } = vm;
  const problems = detailProblems(vm, inputs, table);
  return (
    <>
      {showEmail && (
        <TextRow
          label={t(SIGN_UP_TEXTS[table].emailOnFile)}
          placeholder={t(SIGN_UP_TEXTS[table].emailPlaceHolder)}
          isInvalid={!!problems.email}
          wasSubmitted={isChecked}
          keyboardType="email-address"
          value={inputs.email}
          onChangeText={email => onChange({ email })}
        />
      )}
      {sid.show && (
        <>
          <TextRow
            label={sid.label}
            placeholder={t(SIGN_UP_TEXTS[table].sidPlaceHolder, { label: sid.label })}
            isInvalid={!!problems.sid}
            wasSubmitted={isChecked}
            keyboardType="ascii-capable"
            value={inputs.sid}
            onChangeText={value => onChange({ sid: value })}
          />
          {sid.extraInfo ? (
            <Text note style={{ paddingVertical: 8 }}>
              {sid.extraInfo}
            </Text>
          ) : null}
        </>
      )}
      {additionalInfo.show && (
        <TextRow
          label={additionalInfo.label}
          placeholder={t(SIGN_UP_TEXTS[table].sidPlaceHolder, { label: additionalInfo.label })}
          value={inputs.additionInfo}
          onChangeText={additionInfo => onChange({ additionInfo })}
        />
      )}
    </>
  );
}

export const Reminders = ({ inputs, onChange, table }: SignUpPart) => (
  <>
    <SwitchRow
      label={t(SIGN_UP_TEXTS[table].sendReminders)}
      value={inputs.allowGameReminder}
      onChange={allowGameReminder => onChange({ allowGameReminder })}
    />
    {inputs.allowGameReminder && (
      <PickerRow
        label={t(SIGN_UP_TEXTS[table].remindTime)}
        value={inputs.remindDays}
        isPreset
        options={SIGN_UP_TEXTS[table].days.map((text, days) => ({ label: t(text), value: days }))}
        onChange={remindDays => onChange({ remindDays: remindDays ?? 0 })}
      />
    )}
  </>
);

/** The cell phone, and whether the school may send messages to it. */
export function ContactSection(props: SignUpPart & { children?: ReactNode }) {
  const { vm, inputs, onChange, isChecked, table, children } = props;
  if (!vm.phone.show) return null;
  return (
    <Section>
      <TextRow
        label={t(SIGN_UP_TEXTS[table].phoneNumber)}
        placeholder="201-555-5555"
        isInvalid={!!detailProblems(vm, inputs, table).phone}
        wasSubmitted={isChecked}
        keyboardType="number-pad"
        value={inputs.phone}
        onChangeText={text => onChange({ phone: formatPhone(text, inputs.phone) })}
      />
      <PickerRow
        label={t(SIGN_UP_TEXTS[table].carrier)}
        value={inputs.carrierId}
        isPreset
        options={(vm.phone.carrierList ?? []).map(({ id, name }) => ({ label: name, value: Number(id) }))}
        onChange={carrierId => onChange({ carrierId: carrierId ?? -1 })}
      />
      {children}
      <View style={{ paddingVertical: 14 }}>
        <Consent
          text={SIGN_UP_TEXTS[table].allowMessages}
          isGiven={inputs.allowSmsMessage}
          onChange={allowSmsMessage => onChange({ allowSmsMessage })}
        />
      </View>
    </Section>
  );
}
