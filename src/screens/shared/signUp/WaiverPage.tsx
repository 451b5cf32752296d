import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Card, Text } from '@/ui/kit';
import { Consent, Signature, WaiverQuestions, WaiverText } from '../schoolForm/waiver';
import type { SignUpPart } from './details';
import { SIGN_UP_TEXTS, type SignUpTable } from './texts';

const LONGEST = 300;

/** The first page of a sign-up form: what the member must read, accept, sign and answer. */
export function WaiverPage({ vm, inputs, onChange, isChecked, ...part }: SignUpPart) {
  // The form for free agents has its own first page.
  const table = part.table as Exclude<SignUpTable, 'screens.league.joinFreeAgents'>;
  const { waiver, instructions, showDigitalSignature, waiverQuestions } = vm;
  const { hideInstructions = !waiver?.show } = vm;
  return (
    <>
      {waiver?.show && (
        <Card style={CARD}>
          <Text strong>{t(SIGN_UP_TEXTS[table].waiver)}</Text>
          <WaiverText {...waiver} maxHeight={LONGEST} />
          <Consent
            text={SIGN_UP_TEXTS[table].acceptTerms}
            isGiven={inputs.acceptTerms}
            isMissing={isChecked && !inputs.acceptTerms}
            onChange={acceptTerms => onChange({ acceptTerms })}
          />
        </Card>
      )}
      {instructions && !hideInstructions ? (
        <Card style={CARD}>
          <Text strong>{t(SIGN_UP_TEXTS[table].instructions)}</Text>
          <AutoHeightWebView source={{ html: instructions }} maxHeight={LONGEST} />
        </Card>
      ) : null}
      {showDigitalSignature && (
        <Card style={CARD}>
          <Signature
            texts={table}
            signature={inputs.signature}
            isMissing={isChecked && !inputs.signature}
            onSign={signature => onChange({ signature })}
          />
        </Card>
      )}
      {!!waiverQuestions?.length && (
        <Card style={CARD}>
          <WaiverQuestions
            texts={table}
            questions={waiverQuestions}
            answers={inputs.waiverAnswers}
            isChecked={isChecked}
            onChange={waiverAnswers => onChange({ waiverAnswers })}
          />
        </Card>
      )}
    </>
  );
}

const CARD = { padding: 14, gap: 14 };
