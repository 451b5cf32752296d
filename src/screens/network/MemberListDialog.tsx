import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ExecutedAction } from '@/core/store/slice';
import { memberName } from '@/core/utils';
import { t } from '@/i18n';
import { Dialog } from '@/ui/components/dialog/Dialog';
import { Loaded } from '@/ui/components/frame/Loaded';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { ListItem, Text } from '@/ui/kit';
import type { MemberFilter, RecipientMember, RecipientMemberPage } from './memberPages';

interface MemberListDialogProps {
  title: string;
  members: RecipientMemberPage | null;
  /** The state of the newest load. Its `filter` is used to load the next page. */
  load?: ExecutedAction<any, { filter: MemberFilter }>;
  onLoad: (filter: MemberFilter, page: number) => void;
  onClose: () => void;
  /** Renders the column beside the members. `markTitle` is the heading of that column. */
  renderMark: (member: RecipientMember) => ReactNode;
  markTitle: string;
  /** Search fields, shown above the list. */
  search?: ReactNode;
}

/** Lists the members of a group of recipients. */
export function MemberListDialog({ members, load, onLoad, renderMark, ...props }: MemberListDialogProps) {
  const { height } = useWindowDimensions();
  const reload = () => load && onLoad(load.filter, 1);
  return (
    <Dialog visible closeWhenTapOutside tapOutsideCloseCallBack={props.onClose}>
      <Dialog.Header>
        <Text strong>{props.title}</Text>
      </Dialog.Header>
      {props.search}
      <View style={{ height: height * 0.6 }}>
        <ListItem style={styles.head}>
          <Text note style={{ flex: 1 }}>
            {`${t('screens.network.messageCenter.Name')}/${t('screens.network.messageCenter.Email')}`}
          </Text>
          <Text note>{props.markTitle}</Text>
        </ListItem>
        <Loaded progress={members ? false : load} onRetry={reload}>
          {members && (
            <PagedList
              data={members.memberList}
              keyExtractor={({ id }) => id}
              extraData={renderMark}
              renderItem={({ item }) => (
                <ListItem style={{ gap: 10 }}>
                  <View style={{ flex: 1, gap: 2 }}>
                    <Text numberOfLines={1}>{memberName(item)}</Text>
                    <Text note numberOfLines={1}>
                      {item.email}
                    </Text>
                  </View>
                  {renderMark(item)}
                </ListItem>
              )}
              ListEmptyComponent={<EmptyState picture="people" text={t('screens.network.messageCenter.None')} />}
              hasMore={(members.memberList?.length ?? 0) < members.total}
              loadingMore={load}
              onLoadMore={() => load && onLoad(load.filter, members.pageIndex + 1)}
              onRefresh={reload}
            />
          )}
        </Loaded>
      </View>
    </Dialog>
  );
}

const styles = StyleSheet.create({ head: { minHeight: 36, paddingVertical: 6 } });
