import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { Button, Input } from '@/ui/kit';
import { MemberListDialog } from '../MemberListDialog';
import type { MemberFilter, RecipientMemberPage } from '../memberPages';

const TEXTS = 'screens.network.messageCenter';

interface GroupMembersProps {
  members: RecipientMemberPage | null;
  load?: ExecutedAction<any, { filter: MemberFilter }>;
  excluded: string[];
  onLoad: (filter: MemberFilter, page: number) => void;
  onToggle: (memberId: string) => void;
  onClose: () => void;
}

/** The members of a group of recipients. The user can exclude some of them from the message. */
export function GroupMembers({ excluded, onToggle, load, onLoad, ...dialog }: GroupMembersProps) {
  const [name, setName] = useState({ firstName: '', lastName: '' });
  const search = () => load && onLoad({ ...load.filter, ...name }, 1);
  const field = (part: keyof typeof name, placeholder: string) => (
    <Input
      value={name[part]}
      onChangeText={text => setName({ ...name, [part]: text })}
      onSubmitEditing={search}
      returnKeyType="search"
      placeholder={placeholder}
    />
  );
  return (
    <MemberListDialog
      {...dialog}
      load={load}
      onLoad={onLoad}
      title={t(`${TEXTS}.MemberList`)}
      markTitle={t(`${TEXTS}.Exclude`)}
      renderMark={({ id }) => {
        const isExcluded = excluded.includes(String(id));
        return (
          <Button small warning={isExcluded} info={!isExcluded} onPress={() => onToggle(String(id))}>
            {t(isExcluded ? `${TEXTS}.Include` : `${TEXTS}.Exclude`)}
          </Button>
        );
      }}
      search={
        <View style={styles.search}>
          {field('firstName', t(`${TEXTS}.EnterFirstName`))}
          {field('lastName', t(`${TEXTS}.EnterLastName`))}
          <Button small primary onPress={search} style={{ alignSelf: 'center' }}>
            {t(`${TEXTS}.Search`)}
          </Button>
        </View>
      }
    />
  );
}

const styles = StyleSheet.create({
  search: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12 },
});
