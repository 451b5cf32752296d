import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { Card, H3, Icon, Pressable, Text, ThemeVariables } from '@/ui/kit';
import { playerAddress, type QuizVm, videoParts } from './quiz';

const TEXTS = 'screens.league.takeQuiz';
const PLAYER_HEIGHT = 210;

/** The first page of a quiz, with instructions to read and a video to watch. */
export function IntroPage({ quiz }: { quiz: QuizVm }) {
  const { name, instruction, rules } = quiz;
  const video = videoParts(quiz.video);
  return (
    <Card style={styles.card}>
      <H3 center>{name}</H3>
      <View style={styles.part}>
        <Text muted>{t(`${TEXTS}.instructions`)}</Text>
        <Text style={{ lineHeight: 20 }}>{instruction}</Text>
      </View>
      {!!rules?.length && (
        <View style={styles.part}>
          <Text note>{t(`${TEXTS}.beforeTakingQuizPlzReview`)}</Text>
          <View style={styles.rules}>
            {rules.map(rule => (
              <Pressable key={rule.url} role="link" onPress={() => openExternal(rule.url)} style={styles.rule}>
                <Icon name="document-text-outline" />
                <Text xs center numberOfLines={2}>
                  {rule.name}
                </Text>
              </Pressable>
            ))}
          </View>
        </View>
      )}
      {video.length > 0 && (
        <View style={styles.part}>
          <Text note>{`${t(`${TEXTS}.video`)} :`}</Text>
          {video.map((part, index) => {
            const uri = playerAddress(part);
            const view = uri
              ? { source: { uri }, autoHeight: false, defaultHeight: PLAYER_HEIGHT }
              : { source: { html: part }, maxHeight: 300 };
            return <AutoHeightWebView key={index} {...view} />;
          })}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: 14, gap: 14 },
  part: { gap: 8, paddingTop: 14, borderTopWidth: 1, borderTopColor: ThemeVariables.listBorderColor },
  rules: { flexDirection: 'row', flexWrap: 'wrap' },
  rule: { width: '25%', minHeight: 64, alignItems: 'center', gap: 4, padding: 4 },
});
