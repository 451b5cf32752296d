import { View } from 'react-native';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Card, Text } from '@/ui/kit';
import { Consent, Signature, WaiverQuestions, WaiverText } from '../../schoolForm/waiver';
import type { SignUpPart } from './details';
import { SIGN_UP_TEXTS } from './texts';

const LONGEST = 300;

/** What the league wants read, accepted, signed and answered before anything else. */
export function WaiverPage({ vm, inputs, onChange, isChecked, table }: SignUpPart) {
  const { waiver, instructions, showDigitalSignature, waiverQuestions = [] } = vm;
  return (
    <>
      {waiver?.show && (
        <Card style={CARD}>
          <Text strong>{t(`${table}.waiver`)}</Text>
          <WaiverText {...waiver} maxHeight={LONGEST} />
          <Consent
            text={SIGN_UP_TEXTS[table].acceptTerms}
            isGiven={inputs.acceptTerms}
            onChange={acceptTerms => onChange({ acceptTerms })}
          />
          {instructions ? (
            <View style={{ gap: 6 }}>
              <Text strong>{t(`${table}.captainInstructions`)}</Text>
              <AutoHeightWebView source={{ html: instructions }} maxHeight={LONGEST} />
            </View>
          ) : null}
        </Card>
      )}
      {showDigitalSignature && (
        <Card style={CARD}>
          <Signature texts={table} signature={inputs.signature} onSign={signature => onChange({ signature })} />
        </Card>
      )}
      {waiverQuestions.length > 0 && (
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

const CARD = { margin: 0, padding: 14, gap: 14 };
