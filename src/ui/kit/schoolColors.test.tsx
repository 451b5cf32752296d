import { act, screen } from '@testing-library/react-native';
import { memo } from 'react';
import { connectScreen } from '@/core/screens/connectScreen';
import { GET_USER_COLOR_SUCCESS } from '@/core/session/actionTypes';
import { startSessionEffects } from '@/core/session/effects';
import { StoreManager } from '@/core/store/StoreManager';
import { defineSlice, emptySlice } from '@/core/store/slice';
import { openPage } from '@/testing/page';
import { PagedList } from '../components/lists/PagedList';
import { Button } from './Button';

const ROWS = ['Join'];
const Row = memo(({ name }: { name: string }) => <Button>{name}</Button>);
const renderItem = ({ item }: { item: string }) => <Row name={item} />;
const Page = connectScreen(defineSlice('teams', emptySlice(), {}), () => (
  <PagedList data={ROWS} renderItem={renderItem} ListHeaderComponent={<Button>Search</Button>} />
));

test("updates an open page and the rows of its list when the school's colours arrive", async () => {
  startSessionEffects();
  await openPage(Page);
  const colors = { type: GET_USER_COLOR_SUCCESS, data: { mainNavig: '#8c1d2f' } };
  await act(async () => void StoreManager.getStore().dispatch(colors));
  for (const name of ['Search', 'Join']) {
    expect(screen.getByRole('button', { name })).toHaveStyle({ backgroundColor: '#8c1d2f' });
  }
});
