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
  /** Stands at the top of both pages. */
  banner?: ReactNode;
  /** There is nothing to read or to sign: the details are the only page. */
  skipsWaiver?: boolean;
  /** What there is to read and to accept, where it is not a team's waiver. */
  renderWaiver?: (part: SignUpPart<Inputs>) => ReactNode;
  renderDetails: (part: SignUpPart<Inputs>) => ReactNode;
  /** What keeps the details from being sent, a line each; the rest is left out. */
  validate: (inputs: Inputs) => Problems;
  /** The buttons of the second page; `submit` sends the form once nothing is wrong with it. */
  renderFooter: (submit: () => void) => ReactNode;
  onSubmit: (inputs: Inputs) => void;
  onBack: () => void;
}

/** The form of whoever signs up for a league, a team or a session: its waiver, then the member's details. */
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
  const check = (problems: Problems, goOn: () => void) => {
    Keyboard.dismiss();
    setChecked(true);
    if (!showFormErrors(problems)) goOn();
  };
  const next = () => check(waiverProblems(vm, inputs, table), () => turnTo('details'));
  const submit = () => check(form.validate(inputs), () => form.onSubmit(inputs));

  const canTurnBack = isOnDetails && !form.skipsWaiver;
  const turnBack = () => turnTo('waiver');
  const navigation = useContext(NavigationContext);
  // An iPhone's swipe would close the form and lose what has been entered, where the arrow turns back.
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
