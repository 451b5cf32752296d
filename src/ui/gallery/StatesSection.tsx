import { View } from 'react-native';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { Button, Card, Separator, Spinner, Text } from '@/ui/kit';
import { AppColors } from '@/ui/styles';

const { webWin, webWinLight } = AppColors.brand;

export const StatesSection = () => (
  <Card>
    <View style={{ flexDirection: 'row', alignItems: 'center', justifyContent: 'space-evenly', paddingVertical: 10 }}>
      <CircleProgress percentage={0.7} frontColor={webWin} backColor={webWinLight} title="7" bottomTitle="Wins" />
      <Spinner />
    </View>
    <Separator />
    <EmptyState text="No games this week.">
      <Button small>
        <Text>Find a game</Text>
      </Button>
    </EmptyState>
    <Separator />
    <LoadFailure onRetry={() => {}} onBack={() => {}} />
    <Separator />
    <AutoHeightWebView source={{ html: '<p>Markup of the school with <a href="https://demo.test">a link</a>.</p>' }} />
  </Card>
);
