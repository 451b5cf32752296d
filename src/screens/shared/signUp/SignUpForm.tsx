import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, useContext, useEffect, useState } from 'react';
import { Keyboard } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { t } from '@/i18n';
import { ScreenFrame } from '@/ui/components/frame/ScreenFrame';
import { showFormErrors } from '@/ui/components/inputs/showFormErrors';
import { Button, Content, Footer } from '@/ui/kit';
import type { SignUpPart } from './details';
import { phoneOnFile, waiverProblems } from './problems';
import type { SignUpInputs, SignUpVm } from './records';
import { SIGN_UP_TEXTS, type SignUpTable } from './texts';
import { WaiverPage } from './WaiverPage';

type Problems = (string | false | undefined)[];

interface SignUpFormProps<Inputs extends SignUpInputs> {
  vm: SignUpVm;
  table: SignUpTable;
  title: string;
  initialInputs: Inputs;
  /** Shown at the top of both pages. */
  banner?: ReactNode;
  /** There is nothing to read or to sign, so the form has only the page with the details. */
  skipsWaiver?: boolean;
  /** Replaces `WaiverPage` as the first page. */
  renderWaiver?: (part: SignUpPart<Inputs>) => ReactNode;
  renderDetails: (part: SignUpPart<Inputs>) => ReactNode;
  /** Returns a message for each problem with the details. Other entries, such as `false`, are ignored. */
  validate: (inputs: Inputs) => Problems;
  /** The buttons of the second page. `submit` sends the form, or shows what is wrong with it. */
  renderFooter: (submit: () => void) => ReactNode;
  onSubmit: (inputs: Inputs) => void;
  onBack: () => void;
}

/**
 * The form to sign up for a league, a team or a session. The first page has the waiver, the second the member's
 * details.
 */
export function SignUpForm<Inputs extends SignUpInputs>({
  vm,
  table,
  title,
  banner,
  ...form
}: SignUpFormProps<Inputs>) {
  const [inputs, setInputs] = useState(() => {
    const { phone } = form.initialInputs;
    return { ...form.initialInputs, phone: vm.phone.show ? phoneOnFile(phone) : phone };
  });
  const [isOnDetails, setOnDetails] = useState(form.skipsWaiver ?? false);
  const [isChecked, setChecked] = useState(false);

  const onChange = (fields: Partial<Inputs>) => setInputs(now => ({ ...now, ...fields }));
  const turnTo = (page: 'waiver' | 'details') => {
    setOnDetails(page === 'details');
    setChecked(false);
  };
  const check = (problems: Problems, onValid: () => void) => {
    Keyboard.dismiss();
    setChecked(true);
    if (!showFormErrors(problems)) onValid();
  };
  const next = () => check(waiverProblems(vm, inputs, table), () => turnTo('details'));
  const submit = () => check(form.validate(inputs), () => form.onSubmit(inputs));

  const canTurnBack = isOnDetails && !form.skipsWaiver;
  const turnBack = () => turnTo('waiver');
  const navigation = useContext(NavigationContext);
  // On the second page, the header's arrow returns to the first one. The swipe on iOS would close the form instead, and
  // lose what the user has entered.
  useEffect(() => navigation?.setOptions({ gestureEnabled: !canTurnBack }), [navigation, canTurnBack]);

  const part: SignUpPart<Inputs> = { vm, table, inputs, onChange, isChecked };
  return (
    <ScreenFrame
      title={title}
      onBack={canTurnBack ? turnBack : form.onBack}
      footer={
        <>
          <AdsUnit />
          <Footer withPadding style={{ gap: 8 }}>
            {isOnDetails ? (
              form.renderFooter(submit)
            ) : (
              <Button full primary onPress={next} style={{ flex: 1 }}>
                {t(SIGN_UP_TEXTS[table].next)}
              </Button>
            )}
          </Footer>
        </>
      }
    >
      <Content key={isOnDetails ? 'details' : 'waiver'} grayBg contentContainerStyle={{ padding: 12, gap: 12 }}>
        {banner}
        {isOnDetails ? form.renderDetails(part) : (form.renderWaiver?.(part) ?? <WaiverPage {...part} />)}
      </Content>
    </ScreenFrame>
  );
}
