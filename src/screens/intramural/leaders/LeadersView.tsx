/*
 * Decides what a tab shows from its view model: nothing, an empty state, the cards or the table.
 * The kind supplies the conversion from reply to cards or table, so this component has no branch
 * for a particular tab.
 */
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { CompleteList } from './CompleteList';
import { LEADERS, type LeadersTab } from './kinds';
import type { LeadersControls } from './LeadersControls';
import type { LeadersViewModel } from './records';
import { nextSearch } from './search';
import { TopsCards } from './TopsCards';

interface LeadersViewProps {
  tab: LeadersTab;
  viewModel: LeadersViewModel;
  controls: LeadersControls;
}

/** One of the three lists of leaders: the cards of the best, or the complete list. */
export function LeadersView({ tab, viewModel, controls }: LeadersViewProps) {
  const kind = LEADERS[tab];
  const { isCompleteness, completenessData } = viewModel;
  // An empty array counts as loaded and passes this check, which lets the empty state appear.
  if (!(isCompleteness ? completenessData : viewModel[kind.topsField])) return null;
  const empty = kind.empty && <EmptyState picture={kind.empty.picture} text={t(kind.empty.text)} />;

  if (!isCompleteness) {
    const cards = kind.cardsOf(viewModel);
    if (cards.length === 0) return empty;
    return <TopsCards cards={cards} kind={kind} onShowCompletenessPress={controls.showCompleteList} />;
  }
  const table = kind.tableOf(viewModel);
  // A kind without an empty state still renders its table when there are no rows.
  if (table.name.cells.length === 0 && empty) return empty;
  // CompleteList reads just the paging and the sort order from the search, so the school ID plays
  // no part here.
  return (
    <CompleteList
      table={table}
      kind={kind}
      search={viewModel.curSearchVo ?? nextSearch(tab, viewModel, '')}
      onSortCompletenessPress={controls.sortCompleteList}
    />
  );
}
