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
  /** Is being searched for already when the page opens. */
  initialSid?: string;
  found: FoundMembers | null;
  /** How the newest search goes, or the load of a further page. */
  search?: ExecutedAction<any, { pageIndex: number }>;
  onSearch: (criteria: SearchCriteria, pageIndex: number) => void;
  /** What was found by another kind of search is left. */
  onLeave: () => void;
  renderMember: (member: MemberCandidate) => ReactElement;
  /** Stands in for the list when nobody was found. */
  renderNobody: (criteria: SearchCriteria) => ReactElement;
}

/** Finds members of the school by their student ID, name or address. */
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

  /** The pages of the old search would overtake the new one. */
  const isSearchingAnew = search?.isExecuting && search.pageIndex === 1;

  const kinds = Object.keys(KINDS) as Kind[];
  // An answer may come when another kind of search is open by now.
  const shown = found?.criteria.searchBy === criteria.searchBy ? found : null;
  return (
    <View style={{ flex: 1 }}>
      <SchoolTabBar
        tabs={kinds.map(name => ({ name, text: t(`${texts}.${name}`) }))}
        selected={kinds.find(kind => KINDS[kind] === criteria.searchBy)}
        onSelect={name => select(name as Kind)}
      />
      <PagedList
        // Each kind of search begins at its top.
        key={criteria.searchBy}
        data={shown?.memberList ?? []}
        // Somebody with two student IDs has two rows.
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
