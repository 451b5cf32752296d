import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { Icon, Pressable, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';
import type { ClassSessionSummary, SessionArea } from './records';
import { SessionStatus, statusOf } from './status';

export const openSession = (area: SessionArea, { networkId, id }: Pick<ClassSessionSummary, 'networkId' | 'id'>) =>
  NavigationService.navigateToPage(Routes.app[area].session, { networkId, sessionId: id });

interface SessionRowProps {
  session: ClassSessionSummary;
  onPress: (session: ClassSessionSummary) => void;
}

/** A session in a list. Its start time is inside a ring that shows whether there are free places. */
export const SessionRow = memo(({ session, onPress }: SessionRowProps) => {
  const { share, color } = statusOf(session.statusCode);
  return (
    <Pressable style={styles.row} onPress={() => onPress(session)}>
      <CircleProgress
        radius={30}
        borderWidth={3}
        titleFontSize={10}
        title={[session.startTime, session.startTimeAbbr].join('')}
        percentage={share}
        frontColor={color}
        backColor={AppColors.brand.webTiesLight}
      />
      <View style={{ flex: 1, gap: 3 }}>
        <Text note={session.statusCode === SessionStatus.Closed}>{session.sessionName}</Text>
        <Text note numberOfLines={1}>
          {session.where}
        </Text>
      </View>
      <Icon name="chevron-forward-sharp" xs xsGrey />
    </Pressable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 10,
    paddingVertical: 8,
    backgroundColor: '#fff',
    borderBottomWidth: 1,
    borderBottomColor: AppColors.background,
  },
});
