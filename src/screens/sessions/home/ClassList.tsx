import { StyleSheet, View } from 'react-native';
import { FirstItemAd } from '@/ads/RowAds';
import { PlaceHolder } from '@/ads/video/FloatingVideo';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { PagedList } from '@/ui/components/lists/PagedList';
import { Icon, Image, Pressable, Text, Thumbnail } from '@/ui/kit';
import { AppColors, AppStyles } from '@/ui/styles';
import type { ClassListItem, ClassListViewModel, SessionArea } from '../records';

interface ClassListProps {
  area: SessionArea;
  viewModel: ClassListViewModel;
  className: string;
  loadingMore?: Progress;
  onLoadMore: () => void;
}

/** A school's classes. A tap opens the class. */
export function ClassList({ area, viewModel, className, loadingMore, onLoadMore }: ClassListProps) {
  const classes = viewModel.classes ?? [];
  return (
    <PagedList
      data={classes}
      keyExtractor={({ id }) => String(id)}
      renderItem={({ item, index }) => (
        <>
          <ClassCard area={area} item={item} />
          <FirstItemAd index={index} />
        </>
      )}
      ListEmptyComponent={<EmptyState text={t(`screens.${area}.views.classList.noClass`, { class: className })} />}
      ListFooterComponent={<PlaceHolder />}
      hasMore={(viewModel.totalCount ?? 0) > classes.length}
      loadingMore={loadingMore}
      onLoadMore={onLoadMore}
    />
  );
}

function ClassCard({ area, item }: { area: SessionArea; item: ClassListItem }) {
  const { id, networkId, className, classFee, where, logo, backgroundBanner, classRbgMainColor, classRbgMaskColor } =
    item;
  return (
    <Pressable
      style={styles.card}
      onPress={() => NavigationService.navigateToPage(Routes.app[area].class, { networkId, classId: id })}
    >
      <Image source={backgroundBanner} contentFit="cover" style={StyleSheet.absoluteFill} />
      <View style={[AppStyles.overlay, classRbgMaskColor ? { backgroundColor: classRbgMaskColor } : null]} />
      <View style={AppStyles.mediumTransparentBorder}>
        <View
          style={[
            AppStyles.mediumAvatarBorder,
            AppStyles.centerAligned,
            classRbgMainColor ? { backgroundColor: classRbgMainColor } : null,
          ]}
        >
          <Thumbnail source={logo} style={AppStyles.smallAvatar} />
        </View>
      </View>
      <View style={{ flex: 1, gap: 4 }}>
        <Text white numberOfLines={2}>
          {[className, classFee].filter(Boolean).join(' ')}
        </Text>
        <Text xs numberOfLines={1} style={{ color: AppColors.textWhite75 }}>
          {where}
        </Text>
      </View>
      <Icon name="chevron-forward-sharp" xs style={{ color: '#fff' }} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 84,
    marginTop: 6,
    paddingHorizontal: 12,
    paddingVertical: 10,
    overflow: 'hidden',
    backgroundColor: AppColors.brand.webTies,
  },
});
