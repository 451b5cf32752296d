import { StyleSheet, View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { BaseScreen } from '@/core/screens/BaseScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { t } from '@/i18n';
import { SplashPicture } from '@/images/SplashPicture';
import { LoadFailure } from '@/ui/components/frame/LoadFailure';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { Button, Icon, Input, Item, Pressable, Text, Thumbnail } from '@/ui/kit';
import { AppStyles, IPhoneXHelper } from '@/ui/styles';
import { type NetworkItem, switchNetworkItem } from '../schools';
import { networkSelector, PAGE_SIZE } from './actions';

const TYPING_PAUSE = 300;

/** Finds a school, and gives it to the page that has opened this one. */
class NetworkSelector extends BaseScreen<typeof networkSelector, object, { searchValue: string }> {
  readonly routeName = Routes.app.networkSelector;
  state = { searchValue: '' };
  private typing?: ReturnType<typeof setTimeout>;

  componentDidMount() {
    super.componentDidMount();
    this.search('');
    this.dispatch(networkSelector.actions.loadScreenViewAsync('', ENTITY_TYPE.MEMBER));
  }

  componentWillUnmount() {
    clearTimeout(this.typing);
    super.componentWillUnmount();
  }

  private search = (text: string) => {
    clearTimeout(this.typing);
    this.dispatch(networkSelector.actions.getNetworkListAsync(text, 0, PAGE_SIZE));
  };

  private handleText = (searchValue: string) => {
    this.setState({ searchValue });
    clearTimeout(this.typing);
    this.typing = setTimeout(this.searchTyped, TYPING_PAUSE);
  };

  private searchTyped = () => {
    const { searchValue } = this.state;
    if (searchValue !== this.props.localState.searchedText) this.search(searchValue);
  };

  private clear = () => {
    this.setState({ searchValue: '' });
    this.search('');
  };

  private loadMore = () => {
    const { searchedText, networkPageIndex } = this.props.localState;
    this.dispatch(networkSelector.actions.getNetworkNextPageAsync(searchedText, networkPageIndex + 1, PAGE_SIZE));
  };

  private choose = (school: NetworkItem) => {
    const { sourceRouteName = '', selectedItem = {} } = this.navParams;
    if (school.id === selectedItem.id && school.name === selectedItem.name) return;
    this.dispatch(switchNetworkItem(school, sourceRouteName));
    this.goBack();
  };

  render() {
    const { networkList, networkTotalCount, searchedText } = this.props.localState;
    const search = this.progress('getNetworkList');
    const isEmpty = networkList.length === 0 && !search?.isExecuting;
    return (
      <View style={[styles.page, IPhoneXHelper.fitForContainer]}>
        <SplashPicture />
        <SearchBar
          text={this.state.searchValue}
          onText={this.handleText}
          onClear={this.clear}
          onCancel={this.goBack}
          onSubmit={this.searchTyped}
        />
        {isEmpty && search?.error && (
          <View style={styles.message}>
            <LoadFailure error={search.error} onRetry={() => this.search(searchedText)} />
          </View>
        )}
        {isEmpty && search?.isDone && searchedText !== '' && (
          <View style={styles.message}>
            <EmptyState text={t('components.ui.modalPicker.noResult')} />
          </View>
        )}
        <View style={{ flex: 1 }}>
          <PagedList
            data={networkList}
            keyExtractor={({ id }) => id}
            hasMore={networkList.length < networkTotalCount}
            loadingMore={this.progress('getNetworkNextPage')}
            onLoadMore={this.loadMore}
            keyboardShouldPersistTaps="handled"
            keyboardDismissMode="on-drag"
            extraData={this.navParams.selectedItem?.id}
            renderItem={({ item }) => (
              <DefaultOptions
                school={item}
                isSelected={item.id === this.navParams.selectedItem?.id}
                onChoose={this.choose}
              />
            )}
          />
        </View>
        {search?.isExecuting && <LoadingIndicator />}
      </View>
    );
  }
}

interface SearchBarProps {
  text: string;
  onText: (text: string) => void;
  onClear: () => void;
  onCancel: () => void;
  onSubmit: () => void;
}

const SearchBar = ({ text, onText, onClear, onCancel, onSubmit }: SearchBarProps) => (
  <View style={styles.bar}>
    <Item white regular style={styles.field}>
      <Icon name="search" xs white />
      <Input
        value={text}
        onChangeText={onText}
        onSubmitEditing={onSubmit}
        placeholder={t('components.ui.modalPicker.typeSomethingToSearch')}
        placeholderTextColor="#d5dfe9"
        autoFocus
        autoCorrect={false}
        autoCapitalize="none"
        returnKeyType="search"
      />
      {text !== '' && (
        <Pressable onPress={onClear} hitSlop={12} aria-label={t('components.frame.close')}>
          <Icon name="close-circle" xs white />
        </Pressable>
      )}
    </Item>
    <Button transparent light style={{ paddingHorizontal: 8 }} onPress={onCancel}>
      {t('components.ui.modalPicker.cancel')}
    </Button>
  </View>
);

interface OptionProps {
  school: NetworkItem;
  isSelected: boolean;
  onChoose: (school: NetworkItem) => void;
}

/** One school. The one that was chosen before is highlighted. */
const DefaultOptions = ({ school, isSelected, onChoose }: OptionProps) => (
  <Pressable
    aria-selected={isSelected}
    onPress={() => onChoose(school)}
    style={[styles.row, isSelected && { backgroundColor: 'rgba(255,255,255,.85)' }]}
  >
    {school.logo ? <Thumbnail source={school.logo} style={AppStyles.xsmallAvatar} /> : null}
    <Text numberOfLines={1} style={{ flex: 1, color: isSelected ? '#123f70' : '#fff' }}>
      {school.name}
    </Text>
    <Icon name="chevron-forward" xs style={{ color: isSelected ? '#123f70' : 'rgba(255,255,255,.7)' }} />
  </Pressable>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#123f70' },
  bar: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 12, paddingTop: 15, paddingBottom: 8 },
  field: { flex: 1, minHeight: 44, backgroundColor: 'rgba(255,255,255,.16)' },
  message: { margin: 16, borderRadius: 12, backgroundColor: '#fff' },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    height: 44.5,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255,255,255,.3)',
  },
});

export const NetworkSelectorScreen = connectScreen(networkSelector, NetworkSelector);
