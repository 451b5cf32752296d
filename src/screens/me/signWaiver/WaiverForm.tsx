import { t } from '@/i18n';
import { showFormErrors } from '@/ui/components/inputs/showFormErrors';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Card } from '@/ui/kit';
import { Consent, Signature, WaiverQuestions, WaiverText } from '../../shared/schoolForm/waiver';
import { unanswered } from '../../shared/signUp/problems';
import type { SignWaiverVO, WaiverRequest } from './service';

const TEXTS = 'screens.me.signWaiver';

/** The member's entries for one waiver. */
export interface WaiverInputs {
  acceptTerms: boolean;
  signature: string | null;
  answers: string[];
  /** Marks missing answers. */
  isChecked?: boolean;
}

export const NO_INPUTS: WaiverInputs = { acceptTerms: false, signature: null, answers: [] };

export const signRequest = (
  waiverRequestId: string,
  waiverFor: unknown,
  { signature, answers }: WaiverInputs,
  questions?: string[] | null,
): SignWaiverVO => ({
  acceptTerms: true,
  waiverRequestId,
  waiverFor,
  digitalSignatureBase64: signature,
  waiverQuestionAnswers: (questions ?? []).map((_question, index) => answers[index] ?? ''),
});

interface WaiverPartProps {
  needsSignature?: boolean;
  questions?: string[] | null;
  inputs: WaiverInputs;
  onChange: (inputs: WaiverInputs) => void;
}
type WaiverFormProps = WaiverPartProps & Pick<WaiverRequest, 'statement' | 'content'>;

/** A waiver to read, accept, sign and answer. */
export function WaiverForm({ needsSignature, questions, inputs, onChange, ...waiver }: WaiverFormProps) {
  const { acceptTerms, signature, answers, isChecked } = inputs;
  const change = (fields: Partial<WaiverInputs>) => onChange({ ...inputs, ...fields });
  return (
    <Card style={{ padding: 14, gap: 14 }}>
      <WaiverText {...waiver} />
      <Consent
        text={`${TEXTS}.leagueAgeToAccept`}
        isGiven={acceptTerms}
        onChange={isGiven => change({ acceptTerms: isGiven })}
      />
      {needsSignature && (
        <Signature texts={TEXTS} signature={signature} onSign={drawn => change({ signature: drawn })} />
      )}
      {!!questions?.length && (
        <WaiverQuestions
          texts={TEXTS}
          questions={questions}
          answers={answers}
          isChecked={isChecked}
          onChange={next => change({ answers: next })}
        />
      )}
    </Card>
  );
}

interface SignButtonProps extends WaiverPartProps {
  isSigning?: boolean;
  onSign: () => void;
}

/** If something is missing, a tap shows an error message and marks the missing answers. */
export function SignButton({ needsSignature, questions, inputs, onChange, isSigning, onSign }: SignButtonProps) {
  const { acceptTerms, signature, answers } = inputs;
  const problems = [
    !acceptTerms && t('screens.me.signWaiverPrompt.requireAcceptTerm'),
    needsSignature && !signature && t(`${TEXTS}.plzLeaveDigitalSignature`),
    ...unanswered(questions ?? [], answers, t('screens.me.signWaiverPrompt.pleaseInputAnAnswer')),
  ];
  const sign = () => {
    onChange({ ...inputs, isChecked: true });
    if (!showFormErrors(problems)) onSign();
  };
  return (
    <LoadingButton full primary isLoading={isSigning} onPress={sign}>
      {t(`${TEXTS}.sign`)}
    </LoadingButton>
  );
}
