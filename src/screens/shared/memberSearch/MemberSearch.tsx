import { Fragment, type ReactElement, useState } from 'react';
import { View } from 'react-native';
import { showAlert } from '@/core/prompts';
import { MarkDirtyContext, neverDirty } from '@/core/screens/dirtyTracking';
import type { ExecutedAction } from '@/core/store/slice';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { PagedList } from '@/ui/components/lists/PagedList';
import { SchoolTabBar } from '@/ui/components/tabs/TabBar';
import {
  type FoundMembers,
  type MemberCandidate,
  NO_CRITERIA,
  SearchBy,
  type SearchCriteria,
  type SearchTexts,
} from './records';
import { SearchPanel } from './SearchPanel';
import { searchProblem } from './search';

const KINDS = { byId: SearchBy.StudentId, byName: SearchBy.Name, byEmail: SearchBy.Email } as const;
type Kind = keyof typeof KINDS;

interface MemberSearchProps {
  texts: SearchTexts;
  sidAlias: string;
  /** The student ID that the page searches for when it opens. */
  initialSid?: string;
  found: FoundMembers | null;
  /** The newest search, or the load of its next page. */
  search?: ExecutedAction<any, { pageIndex: number }>;
  onSearch: (criteria: SearchCriteria, pageIndex: number) => void;
  /** Called when the user changes to another kind of search. */
  onLeave: () => void;
  renderMember: (member: MemberCandidate) => ReactElement;
  /** Shown if nobody was found. */
  renderNobody: (criteria: SearchCriteria) => ReactElement;
}

/** Finds members of the school by their student ID, name or e-mail address. */
export function MemberSearch({ texts, sidAlias, initialSid = '', found, search, ...props }: MemberSearchProps) {
  const [criteria, setCriteria] = useState({ ...NO_CRITERIA, sid: initialSid });
  const change = (fields: Partial<SearchCriteria>) => setCriteria(now => ({ ...now, ...fields }));
  const start = () => {
    const problem = searchProblem(criteria, texts);
    if (problem) showAlert('', problem, [{ text: t('components.ui.commonModal.ok') }]);
    else props.onSearch(criteria, 1);
  };
  const select = (kind: Kind) => {
    if (KINDS[kind] === criteria.searchBy) return;
    change({ searchBy: KINDS[kind] });
    props.onLeave();
  };

  /** While a new search is running, the list must not load more of the old one. Otherwise the new reply is ignored. */
  const isSearchingAnew = search?.isExecuting && search.pageIndex === 1;

  const kinds = Object.keys(KINDS) as Kind[];
  // The user may have changed to another kind of search before the reply arrived.
  const shown = found?.criteria.searchBy === criteria.searchBy ? found : null;
  return (
    <View style={{ flex: 1 }}>
      <SchoolTabBar
        tabs={kinds.map(name => ({ name, text: t(`${texts}.${name}`) }))}
        selected={kinds.find(kind => KINDS[kind] === criteria.searchBy)}
        onSelect={name => select(name as Kind)}
      />
      <PagedList
        // After a change to another kind of search, the list starts at its top.
        key={criteria.searchBy}
        data={shown?.memberList ?? []}
        // A member with two student IDs has two rows.
        keyExtractor={({ memberId }, index) => `${memberId} ${index}`}
        renderItem={({ item }) => props.renderMember(item)}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
        ListHeaderComponent={
          <>
            <MarkDirtyContext value={neverDirty}>
              <SearchPanel
                texts={texts}
                sidAlias={sidAlias}
                criteria={criteria}
                isSearching={search?.isExecuting}
                onChange={change}
                onSearch={start}
              />
            </MarkDirtyContext>
            <ListHeader text={t(`${texts}.searchResults`)} />
          </>
        }
        ListEmptyComponent={
          shown ? (
            <Fragment key={shown.searchNumber}>{props.renderNobody(shown.criteria)}</Fragment>
          ) : (
            <EmptyState text={t(`${texts}.pleaseSearchMember`)} />
          )
        }
        hasMore={!!shown && !isSearchingAnew && shown.totalCount > shown.memberList.length}
        loadingMore={search && search.pageIndex > 1 ? search : undefined}
        onLoadMore={() => shown && props.onSearch(shown.criteria, shown.pageIndex + 1)}
      />
    </View>
  );
}
