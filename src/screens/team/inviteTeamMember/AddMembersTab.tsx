import { View } from 'react-native';
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Button, Icon, Input, Item, Spinner } from '@/ui/kit';
import type { SchoolMemberItem } from './actions';
import { type Invitee, InviteeRow, inviteeOf } from './InviteeRow';

const TEXTS = 'screens.team.inviteMember';

interface AddMembersTabProps {
  text: string;
  onText: (text: string) => void;
  onSubmit: () => void;
  search?: Progress;
  found: SchoolMemberItem[] | null;
  invitees: Invitee[];
  onAdd: (invitee: Invitee) => void;
  onRemove: (email: string) => void;
}

/** Finds members by name. An email address is added to the list without a search. */
export function AddMembersTab({
  text,
  onText,
  onSubmit,
  search,
  found,
  invitees,
  onAdd,
  onRemove,
}: AddMembersTabProps) {
  const isListed = (email: string) => invitees.some(invitee => invitee.email === email);
  return (
    <View style={{ flex: 1 }}>
      <ListHeader text={t(`${TEXTS}.addMemberToList`)} />
      <View style={{ flexDirection: 'row', gap: 8, padding: 12 }}>
        <Item regular style={{ flex: 1, backgroundColor: '#fff' }}>
          <Input
            value={text}
            placeholder={t(`${TEXTS}.inviteHeader`)}
            autoCorrect={false}
            autoCapitalize="none"
            returnKeyType="go"
            onChangeText={onText}
            onSubmitEditing={onSubmit}
          />
        </Item>
        <Button primary onPress={onSubmit} aria-label={t('components.frame.search')} style={{ minHeight: 48 }}>
          <Icon name="search" />
        </Button>
      </View>
      <ListHeader text={t(`${TEXTS}.searchResult`)} />
      {search?.isExecuting ? (
        <Spinner style={{ flex: 1 }} />
      ) : (
        <PagedList
          data={found ?? []}
          extraData={invitees}
          keyExtractor={({ id }) => id}
          renderItem={({ item }) => (
            <InviteeRow
              invitee={inviteeOf(item)}
              isListed={isListed(item.email)}
              onPress={() => (isListed(item.email) ? onRemove(item.email) : onAdd(inviteeOf(item)))}
            />
          )}
          ListEmptyComponent={<EmptyState text={t(found ? `${TEXTS}.noResults` : `${TEXTS}.clickSearch`)} />}
        />
      )}
    </View>
  );
}
