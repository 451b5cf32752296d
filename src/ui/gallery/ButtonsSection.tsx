import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { Body, Button, Card, Footer, Icon, Text, View } from '@/ui/kit';
import { LONG } from './samples';

const LOOKS = ['plain', 'primary', 'info', 'success', 'warning', 'danger', 'dark', 'light', 'transparent'] as const;
const row = { flexDirection: 'row', flexWrap: 'wrap', gap: 8, marginBottom: 8 } as const;

export const ButtonsSection = () => (
  <>
    <Card HVpaddingXS>
      {[{}, { small: true }, { bordered: true }, { small: true, disabled: true }].map((props, index) => (
        <View key={index} style={row}>
          {LOOKS.map(look => (
            <Button key={look} {...props} {...{ [look]: true }}>
              {look}
            </Button>
          ))}
        </View>
      ))}
      <View style={{ gap: 8 }}>
        <Button full success>
          <Icon name="add" />
          <Text>Join a team</Text>
        </Button>
        <Button full>{LONG}</Button>
        <LoadingButton full isLoading>
          <Text>Saving</Text>
        </LoadingButton>
      </View>
    </Card>
    <Footer withPadding>
      <Body>
        <Button full light>
          <Text>Cancel</Text>
        </Button>
        <Button full primary>
          <Text>保存</Text>
        </Button>
      </Body>
    </Footer>
  </>
);
