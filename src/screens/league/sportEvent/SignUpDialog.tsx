import { ScrollView, View } from 'react-native';
import { t } from '@/i18n';
import { PageHeader } from '@/ui/components/frame/PageHeader';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { Container, Icon, ListItem, Modal, Text } from '@/ui/kit';
import type { SignUpTeamOption } from '../event/records';

interface SignUpDialogProps {
  visible: boolean;
  teams: SignUpTeamOption[];
  /** A team is being signed up. */
  isBusy?: boolean;
  onChoose: (team: SignUpTeamOption) => void;
  onClose: () => void;
}

/** Lets the member choose which team to sign up, and for which start. */
export const SignUpDialog = ({ visible, teams, isBusy, onChoose, onClose }: SignUpDialogProps) => (
  <Modal visible={visible} animationType="slide" onRequestClose={onClose}>
    <Container grayBg>
      <PageHeader title={t('screens.league.sportEvent.SelectATeam')} onBack={onClose} />
      <View style={{ flex: 1 }}>
        <ScrollView>
          {teams.map(team => (
            <ListItem
              key={`${team.teamId} ${team.stagStartTimeId}`}
              disabled={isBusy}
              onPress={() => onChoose(team)}
              style={{ gap: 8 }}
            >
              <Text style={{ flex: 1 }}>{optionText(team)}</Text>
              <Icon name="chevron-forward" xs xsGrey />
            </ListItem>
          ))}
        </ScrollView>
        {isBusy && <LoadingIndicator />}
      </View>
    </Container>
  </Modal>
);

const optionText = ({ teamName, stagStartTime }: SignUpTeamOption) =>
  stagStartTime ? `${teamName} (${stagStartTime.date}, ${stagStartTime.time})` : teamName;
