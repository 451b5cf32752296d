import { Panel } from '@/ui/components/drawer/Panel';
import { SwipeRow } from '@/ui/components/inputs/SwipeRow';
import { Badge, Body, Button, Card, CardItem, Icon, Left, List, ListItem, Right, Text, Thumbnail } from '@/ui/kit';
import { CHINESE, LONG } from './samples';

const PICTURE = { uri: 'data:image/gif;base64,R0lGODlhAQABAIAAAGGp3P///yH5BAAAAAAALAAAAAABAAEAAAICRAEAOw==' };

export const RowsSection = () => (
  <>
    <Card>
      <CardItem header>
        <Text>Card heading</Text>
      </CardItem>
      <CardItem>
        <Text>{LONG}</Text>
      </CardItem>
    </Card>
    <Card transparent HVpaddingXS row>
      <Left>
        <Text>Flat card in a row</Text>
      </Left>
      <Right>
        <Badge xs success goRight>
          <Text>Win</Text>
        </Badge>
      </Right>
    </Card>
    <List>
      <ListItem itemDivider>
        <Text note>Thursday, Oct 12</Text>
      </ListItem>
      <ListItem onPress={() => {}}>
        <Thumbnail source={PICTURE} small />
        <Body style={{ flex: 4, alignItems: 'flex-start', paddingHorizontal: 10 }}>
          <Text numberOfLines={1} style={{ alignSelf: 'flex-start' }}>
            {LONG}
          </Text>
          <Text note>{CHINESE}</Text>
        </Body>
        <Icon name="chevron-forward" xs xsGrey />
      </ListItem>
      <SwipeRow
        actions={
          <Button hiddenBtn danger>
            <Text>Leave</Text>
          </Button>
        }
      >
        <ListItem>
          <Thumbnail source={PICTURE} small square />
          <Text style={{ paddingLeft: 10 }}>Swipe this row</Text>
        </ListItem>
      </SwipeRow>
    </List>
    <Panel panelHead={(panel, isOpen) => <Button onPress={panel.toggle}>{isOpen ? 'Fold' : 'Unfold'}</Button>}>
      <Text>Inside the panel</Text>
    </Panel>
  </>
);
