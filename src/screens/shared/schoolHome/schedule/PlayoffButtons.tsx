/*
 * Offers a way to each playoff's bracket without filling the page. A short list gets one button
 * per playoff, and a longer one gets a single button that opens a dialog with the same buttons.
 * Both ways end in the same navigation call.
 */
import { useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { BulletinBoard } from '@/ui/components/dialog/BulletinBoard';
import { Button, Icon, Text } from '@/ui/kit';

/** If there are more playoffs, their buttons are in a dialog. */
const FEW = 3;

/**
 * `id` is both the key of the button and the `playoffId` given to the bracket page, so it must be
 * unique within a list.
 */
export interface PlayoffLink {
  id: string;
  name: string;
}

interface PlayoffButtonsProps {
  playoffs?: PlayoffLink[] | null;
  /** The key of the page's texts. */
  texts: 'screens.team.views.home' | 'screens.league.views.schedule';
}

/** Buttons that open the brackets of a league's playoffs. */
export function PlayoffButtons({ playoffs, texts }: PlayoffButtonsProps) {
  // Has to stay above the returns below, because React needs the same hooks in each render, even
  // when the list goes from empty to filled.
  const board = useRef<BulletinBoard>(null);
  if (!playoffs?.length) return null;
  const open = (playoffId: string) => NavigationService.navigateToPage(Routes.app.playoff.bracket, { playoffId });
  // Three playoffs are still shown directly. With four, the dialog is used.
  if (playoffs.length <= FEW) {
    return (
      <View style={styles.buttons}>
        {playoffs.map(({ id, name }) => (
          <TrophyButton key={id} text={name} onPress={() => open(id)} />
        ))}
      </View>
    );
  }
  return (
    <View style={styles.buttons}>
      <TrophyButton text={t(`${texts}.viewBracket`)} onPress={() => board.current?.show()} />
      <BulletinBoard ref={board} title={t(`${texts}.playoffBracket`)} boardHeight={350}>
        {({ doOptionAction }: BulletinBoard) => (
          <ScrollView contentContainerStyle={styles.buttons}>
            {playoffs.map(({ id, name }) => (
              <TrophyButton key={id} text={name} onPress={() => doOptionAction(() => open(id))} />
            ))}
          </ScrollView>
        )}
      </BulletinBoard>
    </View>
  );
}

const TrophyButton = ({ text, onPress }: { text: string; onPress: () => void }) => (
  <Button full primary onPress={onPress}>
    <Icon name="trophy" />
    <Text center numberOfLines={1} style={styles.name}>
      {text}
    </Text>
    <Icon name="trophy" />
  </Button>
);

const styles = StyleSheet.create({ buttons: { gap: 10, padding: 10 }, name: { flex: 1 } });
