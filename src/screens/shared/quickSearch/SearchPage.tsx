import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { AUTO_SEARCH } from '@/core/AppValues';
import { AuthorizedScreen } from '@/core/screens/AccessScreen';
import { t } from '@/i18n';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { SearchHeader } from '@/ui/components/frame/SearchHeader';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Container } from '@/ui/kit';
import type { SearchQuery, searchSlice } from './searchSlice';
import type { QuickSearchItem } from './service';

type SearchSlice = ReturnType<typeof searchSlice<Record<never, never>>>;

/** A page that searches by name while the user types. */
export abstract class SearchPage<Props = object, PageSlice extends SearchSlice = SearchSlice> extends AuthorizedScreen<
  PageSlice,
  Props
> {
  protected abstract readonly placeholder: string;
  protected abstract readonly cancelText: string;
  protected readonly noResultText: string = t('components.ui.modalPicker.noResult');
  /** Whether the search waits while the filters are open, until the user submits them. */
  protected readonly panelWaits: boolean = true;
  state = { text: '', isShowFilter: false };
  private typing?: ReturnType<typeof setTimeout>;

  /** The row for a result, or null if this search doesn't show results of its type. */
  protected abstract renderRow(item: QuickSearchItem): ReactElement | null;
  /** Data that the rows show besides the results. If this data changes, the rows are rendered again. */
  protected get rowData(): unknown {
    return this.props.localState;
  }
  /** Shown between the header and the list. */
  protected renderBar(): ReactNode {
    return null;
  }
  /** The filters. While they are open, they are shown instead of the list. */
  protected renderPanel(): ReactNode {
    return null;
  }

  componentDidMount() {
    super.componentDidMount();
    if (this.hasAccess()) this.dispatch(this.slice.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
  }

  componentWillUnmount() {
    clearTimeout(this.typing);
    super.componentWillUnmount();
  }

  private loadPage = (searchQuery: SearchQuery, page = 1) =>
    this.dispatch(this.slice.actions.searchAsync(this.props.userId!, searchQuery, page));

  /** Starts a new search with the current filters. */
  protected search(text: string) {
    clearTimeout(this.typing);
    this.loadPage({ text: text.trim(), filters: this.props.pageStore.state.filters });
  }

  private get isWaiting() {
    return this.panelWaits && this.state.isShowFilter;
  }

  protected handleText = (text: string) => {
    this.setState({ text });
    clearTimeout(this.typing);
    const typed = text.trim();
    if (typed.length < AUTO_SEARCH.LENGTH_MIN) return;
    this.typing = setTimeout(() => {
      if (!this.isWaiting) this.search(typed);
    }, AUTO_SEARCH.TIMEOUT_MIN);
  };

  protected submit = () => {
    if (this.isWaiting) return;
    const { text } = this.state;
    if (text.trim()) return this.search(text);
    clearTimeout(this.typing);
    this.dispatch({ type: `${this.slice.key}.clearResult` });
  };

  private loadMore = () => {
    const { searchQuery, page } = this.props.pageStore.state;
    if (searchQuery) this.loadPage(searchQuery, page + 1);
  };

  protected renderResults() {
    const { searchQuery, found, hasMore } = this.props.localState;
    const search = searchQuery ? this.progress('search') : undefined;
    if (searchQuery && search?.error && found.length === 0) {
      return <LoadFailure error={search.error} onRetry={() => this.loadPage(searchQuery)} />;
    }
    if (search?.isDone && found.length === 0) {
      return <EmptyState text={this.noResultText} />;
    }
    return (
      <PagedList
        data={found}
        keyExtractor={(_item, index) => String(index)}
        renderItem={({ item }) => this.renderRow(item)}
        extraData={this.rowData}
        loadingMore={search}
        hasMore={hasMore}
        onLoadMore={this.loadMore}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="on-drag"
      />
    );
  }

  render() {
    return (
      <Container grayBg>
        <SearchHeader
          text={this.state.text}
          onText={this.handleText}
          onSubmit={this.submit}
          onCancel={this.goBack}
          placeholder={this.placeholder}
          cancelText={this.cancelText}
          autoFocus
        />
        {this.renderBar()}
        <View style={{ flex: 1 }}>{this.state.isShowFilter ? this.renderPanel() : this.renderResults()}</View>
        <AdsUnit />
      </Container>
    );
  }
}
