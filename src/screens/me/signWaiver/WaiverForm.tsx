import { isFilled } from '@/core/validators';
import { Card } from '@/ui/kit';
import { Consent, Signature, WaiverQuestions, WaiverText } from '../../shared/schoolForm/waiver';
import type { SignWaiverVO, WaiverRequest } from './service';

const TEXTS = 'screens.me.signWaiver';

/** What the member has entered for one waiver. */
export interface WaiverInputs {
  acceptTerms: boolean;
  signature: string | null;
  answers: string[];
}

export const NO_INPUTS: WaiverInputs = { acceptTerms: false, signature: null, answers: [] };

/** The terms are accepted and every question has an answer. */
export const canSign = ({ acceptTerms, answers }: WaiverInputs, questions: string[] = []) =>
  acceptTerms && questions.every((_question, index) => isFilled(answers[index]));

export const signRequest = (
  waiverRequestId: string,
  waiverFor: unknown,
  { signature, answers }: WaiverInputs,
  questions: string[] = [],
): SignWaiverVO => ({
  acceptTerms: true,
  waiverRequestId,
  waiverFor,
  digitalSignatureBase64: signature,
  waiverQuestionAnswers: questions.map((_question, index) => answers[index] ?? ''),
});

interface WaiverFormProps extends Pick<WaiverRequest, 'statement' | 'content'> {
  needsSignature?: boolean;
  questions?: string[];
  inputs: WaiverInputs;
  onChange: (inputs: WaiverInputs) => void;
}

/** A waiver to read, accept, sign and answer. */
export function WaiverForm({ needsSignature, questions = [], inputs, onChange, ...waiver }: WaiverFormProps) {
  const { acceptTerms, signature, answers } = inputs;
  const change = (fields: Partial<WaiverInputs>) => onChange({ ...inputs, ...fields });
  return (
    <Card style={{ margin: 0, padding: 14, gap: 14 }}>
      <WaiverText {...waiver} />
      <Consent
        text={`${TEXTS}.leagueAgeToAccept`}
        isGiven={acceptTerms}
        onChange={isGiven => change({ acceptTerms: isGiven })}
      />
      {needsSignature && (
        <Signature texts={TEXTS} signature={signature} onSign={drawn => change({ signature: drawn })} />
      )}
      {questions.length > 0 && (
        <WaiverQuestions
          texts={TEXTS}
          questions={questions}
          answers={answers}
          onChange={next => change({ answers: next })}
        />
      )}
    </Card>
  );
}
