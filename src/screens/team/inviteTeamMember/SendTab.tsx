import { View } from 'react-native';
import { t } from '@/i18n';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Content } from '@/ui/kit';
import { type Invitee, InviteeRow } from './InviteeRow';

const TEXTS = 'screens.team.inviteMember';

interface SendTabProps {
  invitees: Invitee[];
  message: string;
  onRemove: (email: string) => void;
  onMessage: (message: string) => void;
}

/** The people who will be invited, and the message to them. */
export const SendTab = ({ invitees, message, onRemove, onMessage }: SendTabProps) => (
  <Content grayBg>
    <ListHeader text={t(`${TEXTS}.invitationList`)} />
    {invitees.length === 0 && <EmptyState picture="teams" text={t(`${TEXTS}.pleaseAddMemberToList`)} />}
    {invitees.map(invitee => (
      <InviteeRow key={invitee.email} invitee={invitee} isListed onPress={() => onRemove(invitee.email)} />
    ))}
    <ListHeader text={t(`${TEXTS}.comments`)} />
    <View style={{ padding: 12 }}>
      <MultilineTextInput
        value={message}
        placeholder={t(`${TEXTS}.writeInvitationMessage`)}
        onChangeText={onMessage}
        style={{ paddingHorizontal: 12, borderRadius: 6, backgroundColor: '#fff' }}
      />
    </View>
  </Content>
);
