/*
 * Building blocks for a page on which a user reads a waiver, agrees to it, signs it and answers
 * its questions. The components keep none of the input themselves: the tick, the signature and the
 * answers come in as properties, and each change goes out through a callback, so a change shows
 * once the parent passes the new value back. The parent also decides when something is marked as
 * missing.
 */
import { useRef } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { isFilled } from '@/core/validators';
import { type TextKey, t } from '@/i18n';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { TextRow } from '@/ui/components/inputs/TextRow';
import { SignatureView } from '@/ui/components/media/SignatureView';
import { CheckBox, Item, Pressable, Text } from '@/ui/kit';

/** Both texts are markup. */
export interface Waiver {
  statement?: string | null;
  content?: string | null;
}

/** The keys of the texts, one for each page with a waiver to sign. */
export type WaiverTexts =
  | 'screens.me.signWaiver'
  | 'screens.team.joinTeam'
  | 'screens.league.createTeam'
  | 'screens.fitness.registerSession'
  | 'screens.reservation.registerSession';

/**
 * Gives no frame at all for a text that is null or undefined. An empty text still gets its frame.
 */
const box = (style: string, markup?: string | null) =>
  markup == null ? '' : `<div style="padding:4px;border-radius:4px;font-size:12px;${style}">${markup}</div>`;

/**
 * Both boxes are in one web view, with the statement on top, so `maxHeight` limits them together
 * and not each by itself.
 */
export const WaiverText = ({ statement, content, maxHeight = 150 }: Waiver & { maxHeight?: number }) => (
  <AutoHeightWebView
    source={{
      html:
        box('color:#31708f;background:#d9edf7;border:1px solid #bce8f1;margin-bottom:5px', statement) +
        box('border:1px solid #ccc', content),
    }}
    maxHeight={maxHeight}
  />
);

interface ConsentProps {
  text: TextKey;
  isGiven: boolean;
  isMissing?: boolean;
  onChange: (isGiven: boolean) => void;
}

/** A sentence with a tick box. The user agrees with a tap on either of them. */
export function Consent({ text, isGiven, isMissing, onChange }: ConsentProps) {
  // Reports the opposite of the current property. Tick box and sentence share it, so both act
  // alike.
  const toggle = () => onChange(!isGiven);
  const sentence = t(text).trim();
  return (
    <Item error={isMissing} last={!isMissing} style={{ gap: 12 }}>
      <CheckBox checked={isGiven} onPress={toggle} accessibilityLabel={sentence} />
      <Text onPress={toggle} style={{ flex: 1, fontSize: 12, lineHeight: 17 }}>
        {sentence}
      </Text>
    </Item>
  );
}

interface SignatureProps {
  texts: WaiverTexts;
  /** A PNG picture in base64 text without a prefix. */
  signature: string | null;
  isMissing?: boolean;
  onSign: (signature: string) => void;
}

/** Opens a pad to sign on, and shows what was drawn there. */
export function Signature({ texts, signature, isMissing, onSign }: SignatureProps) {
  // The pad is opened and closed by calls on this ref, not by a property.
  const pad = useRef<SignatureView>(null);
  return (
    <View style={{ gap: 8 }}>
      <Text note>{t(`${texts}.digitalSignature`)}</Text>
      <Item error={isMissing} last={!isMissing}>
        <Pressable onPress={() => pad.current?.show(true)} style={styles.signature}>
          <Text strong>{t(signature ? `${texts}.signatureView` : `${texts}.clickHere`)}</Text>
          {signature && (
            <Image
              source={{ uri: `data:image/png;base64,${signature}` }}
              resizeMode="contain"
              style={{ width: '95%', height: 100 }}
            />
          )}
        </Pressable>
      </Item>
      <SignatureView
        ref={pad}
        onSave={({ encoded }) => {
          // Closes the pad before the parent gets the picture. The parent has to pass it back as
          // `signature`, and only then is it shown, with the prefix that an image source needs.
          pad.current?.show(false);
          onSign(encoded);
        }}
      />
    </View>
  );
}

interface WaiverQuestionsProps {
  texts: WaiverTexts;
  questions: string[];
  /**
   * Belong to `questions` by position. The list may be shorter: an answer that isn't there is
   * shown as an empty text.
   */
  answers: string[];
  /** Marks questions without an answer. */
  isChecked?: boolean;
  /**
   * Gets a new list with one answer replaced, and `answers` itself stays unchanged. If `answers`
   * is ["yes"] and the user types "no" for the third question, the new list has a length of 3 and
   * nothing at index 1.
   */
  onChange: (answers: string[]) => void;
}

/**
 * The position is also the key of each row, so two questions with the same words don't clash.
 */
export const WaiverQuestions = ({ texts, questions, answers, isChecked, onChange }: WaiverQuestionsProps) => (
  <View style={{ gap: 10 }}>
    <Text note>{t(`${texts}.waiverQuestions`)}</Text>
    {questions.map((question, index) => (
      <View key={index}>
        <Text style={{ lineHeight: 20 }}>{question}</Text>
        <TextRow
          value={answers[index] ?? ''}
          accessibilityLabel={question}
          isInvalid={!isFilled(answers[index])}
          wasSubmitted={isChecked}
          autoCorrect
          autoCapitalize="sentences"
          returnKeyType="next"
          onChangeText={text => onChange(Object.assign([...answers], { [index]: text }))}
        />
      </View>
    ))}
  </View>
);

const styles = StyleSheet.create({
  signature: {
    flex: 1,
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
