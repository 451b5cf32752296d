import type { ReactNode } from 'react';
import { Dimensions, ScrollView, StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Button, CheckBox, Radio, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import { FormInput } from '../FormInput';
import type { SignUpForm, SignUpTexts } from './signUp';

type TextField = 'bracketName' | 'pellomarEmail' | 'pellomarFirstName' | 'pellomarLastName';

interface SignUpDialogProps {
  form: SignUpForm;
  texts: SignUpTexts;
  offersPrizes?: boolean;
  isBusy?: boolean;
  onChange: (fields: Partial<SignUpForm>) => void;
  onSubmit: () => void;
  onClose: () => void;
}

/** The member enters a name for the bracket here, and chooses whether the sponsor may send mails. */
export function SignUpDialog({ form, texts, offersPrizes, isBusy, onChange, onSubmit, onClose }: SignUpDialogProps) {
  const inputOf = (name: TextField, text: 'Yourbracketname' | 'FirstName' | 'LastName' | 'MyPreferredEmail') => ({
    value: form[name],
    placeholder: t(`${texts}.${text}`),
    onChangeText: (text: string) => onChange({ [name]: text }),
    onBlur: () => onChange({ isTouched: true }),
    isInvalid: form.isTouched && !form.isValid,
  });
  return (
    <Dialog visible={form.show} isSending={isBusy} tapOutsideCloseCallBack={onClose}>
      <Dialog.Header>
        <Text>{t(`${texts}.SignUp`)}</Text>
      </Dialog.Header>
      <Dialog.Body>
        <ScrollView
          style={{ maxHeight: Dimensions.get('window').height * 0.7 }}
          contentContainerStyle={styles.body}
          keyboardShouldPersistTaps="handled"
        >
          <Text muted numberOfLines={1}>
            {t(`${texts}.Yourbracketname`)}
          </Text>
          <FormInput {...inputOf('bracketName', 'Yourbracketname')} />
          {offersPrizes && (
            <>
              <Text muted style={{ marginTop: 6 }}>
                {t(`${texts}.DoYouWantPellomar`)}
              </Text>
              <Line
                isRadio
                isOn={form.allowPellomarSendEmail}
                text={t(`${texts}.IWant`)}
                onPress={() => onChange({ allowPellomarSendEmail: true })}
              />
              {form.allowPellomarSendEmail && (
                <>
                  <Line
                    isOn={form.acceptTerms1}
                    text={t(`${texts}.IHaveRead`)}
                    onPress={() => onChange({ acceptTerms1: !form.acceptTerms1 })}
                  >
                    <Link text={t(`${texts}.ContestRulesHere`)} page={RULES} />
                  </Line>
                  <Line
                    isOn={form.acceptTerms2}
                    text={t(`${texts}.IAcknowledge`)}
                    onPress={() => onChange({ acceptTerms2: !form.acceptTerms2 })}
                  />
                  <View style={styles.consent}>
                    <View style={{ flexDirection: 'row', gap: 10 }}>
                      <FormInput {...inputOf('pellomarFirstName', 'FirstName')} style={{ flex: 1 }} />
                      <FormInput {...inputOf('pellomarLastName', 'LastName')} style={{ flex: 1 }} />
                    </View>
                    <FormInput {...inputOf('pellomarEmail', 'MyPreferredEmail')} keyboardType="email-address" />
                  </View>
                </>
              )}
              <Line
                isRadio
                isOn={!form.allowPellomarSendEmail}
                text={t(`${texts}.IDoNot`)}
                onPress={() => onChange({ allowPellomarSendEmail: false })}
              />
              <SmallPrint />
            </>
          )}
        </ScrollView>
      </Dialog.Body>
      <Dialog.Footer>
        <Button full light onPress={onClose} style={{ flex: 1 }}>
          {t(`${texts}.Close`)}
        </Button>
        <LoadingButton full primary isLoading={isBusy} onPress={onSubmit} style={{ flex: 1 }}>
          {t(`${texts}.Submit`)}
        </LoadingButton>
      </Dialog.Footer>
    </Dialog>
  );
}

interface LineProps {
  isRadio?: boolean;
  isOn: boolean;
  text: string;
  onPress: () => void;
  children?: ReactNode;
}

const Line = ({ isRadio, isOn, text, onPress, children }: LineProps) => (
  <View style={styles.line}>
    {isRadio ? (
      <Radio selected={isOn} onPress={onPress} aria-label={text} />
    ) : (
      <CheckBox checked={isOn} onPress={onPress} aria-label={text} />
    )}
    <Text onPress={onPress} style={{ flex: 1, lineHeight: 19 }}>
      {text}
      {children && ' '}
      {children}
    </Text>
  </View>
);

const RULES = () => `${AppConfig.SITE_BASE}/rules.html`;
const REWARDS_TERMS = () => `${AppConfig.SPONSOR_SITE_BASE}/legal/rewards`;

const Link = ({ text, page }: { text: string; page: () => string }) => (
  <Text xs role="link" onPress={() => openExternal(page())} style={{ color: AppColors.brand.primaryLight }}>
    {text}
  </Text>
);

/** The legal text of the contest. It isn't translated. */
const SmallPrint = () => (
  <View style={{ gap: 6 }}>
    <Text xs muted style={styles.print}>
      NO PURCHASE NECESSARY. Entries count until the first game of the contest's playoff starts. Open to members of the
      schools that run the contest; void where prohibited. See the <Link text="OFFICIAL RULES" page={RULES} />.
    </Text>
    <Text xs muted style={styles.print}>
      Prizes are given by TerrowCard under its <Link text="rewards terms and conditions" page={REWARDS_TERMS} />.
      TerrowCard is no bank.
    </Text>
  </View>
);

const styles = StyleSheet.create({
  body: { gap: 8, paddingBottom: 4 },
  line: { flexDirection: 'row', alignItems: 'flex-start', gap: 10, paddingVertical: 4 },
  consent: { gap: 8, paddingLeft: 20 },
  print: { lineHeight: 16 },
});
