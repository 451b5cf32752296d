import { useRef } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { isFilled } from '@/core/validators';
import { t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { SignatureView } from '@/ui/components/media/SignatureView';
import { Card, CheckBox, Input, Item, Pressed, Text } from '@/ui/kit';
import type { SignWaiverVO, WaiverRequest } from './SignWaiverService';

const TEXTS = 'screens.me.signWaiver';
const LONGEST = 150;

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

const box = (style: string, markup?: string | null) =>
  markup == null ? '' : `<div style="padding:4px;border-radius:4px;font-size:12px;${style}">${markup}</div>`;

interface WaiverFormProps extends Pick<WaiverRequest, 'statement' | 'content'> {
  needsSignature?: boolean;
  questions?: string[];
  inputs: WaiverInputs;
  onChange: (inputs: WaiverInputs) => void;
}

/** A waiver to read, accept, sign and answer. */
export function WaiverForm({ statement, content, needsSignature, questions = [], inputs, onChange }: WaiverFormProps) {
  const pad = useRef<SignatureView>(null);
  const { acceptTerms, signature, answers } = inputs;
  const toggle = () => onChange({ ...inputs, acceptTerms: !acceptTerms });
  const html =
    box('color:#31708f;background:#d9edf7;border:1px solid #bce8f1;margin-bottom:5px', statement) +
    box('border:1px solid #ccc', content);
  return (
    <Card style={styles.card}>
      <AutoHeightWebView source={{ html }} maxHeight={LONGEST} />
      <View style={styles.terms}>
        <CheckBox checked={acceptTerms} onPress={toggle} accessibilityLabel={t(`${TEXTS}.leagueAgeToAccept`)} />
        <Text onPress={toggle} style={{ flex: 1, fontSize: 12, lineHeight: 17 }}>
          {t(`${TEXTS}.leagueAgeToAccept`)}
        </Text>
      </View>
      {needsSignature && (
        <View style={{ gap: 8 }}>
          <Text note>{t(`${TEXTS}.digitalSignature`)}</Text>
          <Pressed onPress={() => pad.current?.show(true)} style={styles.signature}>
            <Text strong>{t(signature ? `${TEXTS}.signatureView` : `${TEXTS}.clickHere`)}</Text>
            {signature && (
              <Image
                source={{ uri: `data:image/png;base64,${signature}` }}
                resizeMode="contain"
                style={{ width: '95%', height: 100 }}
              />
            )}
          </Pressed>
          <SignatureView
            ref={pad}
            onSave={({ encoded }) => {
              pad.current?.show(false);
              onChange({ ...inputs, signature: encoded });
            }}
          />
        </View>
      )}
      {questions.length > 0 && (
        <View style={{ gap: 10 }}>
          <Text note>{t(`${TEXTS}.waiverQuestions`)}</Text>
          {questions.map((question, index) => (
            <View key={question}>
              <Text style={{ lineHeight: 20 }}>{question}</Text>
              <Item>
                <Input
                  value={answers[index] ?? ''}
                  accessibilityLabel={question}
                  returnKeyType="next"
                  onChangeText={text =>
                    onChange({ ...inputs, answers: Object.assign([...answers], { [index]: text }) })
                  }
                  style={{ paddingHorizontal: 0 }}
                />
              </Item>
            </View>
          ))}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { margin: 0, padding: 14, gap: 14 },
  terms: { flexDirection: 'row', gap: 12, alignItems: 'center' },
  signature: {
    minHeight: 60,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    padding: 10,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: '#b8bec4',
    borderRadius: 8,
  },
});
