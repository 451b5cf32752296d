import { View } from 'react-native';
import { shortDateTime } from '@/core/utils/dates';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Avatar } from '@/ui/components/media/Avatar';
import { LoadingButton } from '@/ui/components/progress/LoadingButton';
import { ListItem, Text } from '@/ui/kit';
import type { PendingInvitation } from './actions';

const TEXTS = 'screens.team.inviteMember';
type Change = 'resend' | 'cancel';

interface PendingTabProps {
  invitations: PendingInvitation[];
  isRefreshing?: boolean;
  onRefresh: () => void;
  isBusy: (change: Change, invitation: PendingInvitation) => boolean | undefined;
  onChange: (change: Change, invitation: PendingInvitation) => void;
}

/** The invitations that wait for an answer. */
export function PendingTab({ invitations, isRefreshing, onRefresh, isBusy, onChange }: PendingTabProps) {
  const renderButton = (change: Change, invitation: PendingInvitation) => (
    <LoadingButton
      small
      bordered
      primary={change === 'resend'}
      danger={change === 'cancel'}
      isLoading={isBusy(change, invitation)}
      onPress={() => onChange(change, invitation)}
      style={{ alignSelf: 'stretch' }}
    >
      {t(`${TEXTS}.${change}`)}
    </LoadingButton>
  );
  return (
    <PagedList
      data={invitations}
      keyExtractor={({ id }) => id}
      extraData={isBusy}
      refreshing={isRefreshing}
      onRefresh={onRefresh}
      renderItem={({ item }) => (
        <ListItem style={{ gap: 12 }}>
          <Avatar photo={item.memberLogo} size={48} />
          <View style={{ flex: 1, gap: 2 }}>
            <Text numberOfLines={1}>{item.memberName}</Text>
            {item.email !== item.memberName && (
              <Text note numberOfLines={1}>
                {item.email}
              </Text>
            )}
            <Text note>{shortDateTime(item.invitedDate)}</Text>
          </View>
          <View style={{ gap: 14 }}>
            {renderButton('resend', item)}
            {renderButton('cancel', item)}
          </View>
        </ListItem>
      )}
      ListEmptyComponent={<EmptyState text={t(`${TEXTS}.noPendingResults`)} />}
    />
  );
}
