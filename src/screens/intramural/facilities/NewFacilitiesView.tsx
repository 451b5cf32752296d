import { StyleSheet, View } from 'react-native';
import { FirstItemAd } from '@/ads/RowAds';
import { FACILITY_STATUS } from '@/core/AppConstants';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Icon, Pressable, Text, ThemeVariables } from '@/ui/kit';
import { OccupancyRing } from '../../shared/facility/OccupancyRing';
import { RainOutStatus } from '../../shared/facility/RainOutStatus';
import { type FacilitySurface, RainOutOwnerType } from '../../shared/facility/records';
import type { FacilitiesControls } from './FacilitiesControls';
import { HeadCount } from './HeadCount';
import { type CountedArea, type FacilitiesViewModel, type FacilityListEntry, shownCount } from './records';

const TEXTS = 'screens.intramural.views.facility';

interface NewFacilitiesViewProps {
  viewModel: FacilitiesViewModel;
  networkId?: string;
  controls: FacilitiesControls;
  isSettingStatus: (ownerId: number | string, ownerType: number) => boolean;
}

/** The school's facilities, with their rain-out status and how full their areas are. */
export function NewFacilitiesView({ viewModel, ...props }: NewFacilitiesViewProps) {
  const { facilityList, isSchoolAdmin = false, isRainOutEnabled = false } = viewModel;
  if (facilityList === undefined) return null;
  if (!facilityList?.length) return <EmptyState text={t(`${TEXTS}.noFacility`)} />;
  return facilityList.map((facility, index) => (
    <View key={facility.facilityItem.id} style={styles.card}>
      <FacilityCard facility={facility} isStaff={isSchoolAdmin} hasStatus={isRainOutEnabled} {...props} />
      <FirstItemAd index={index} />
    </View>
  ));
}

interface FacilityCardProps extends Omit<NewFacilitiesViewProps, 'viewModel'> {
  facility: FacilityListEntry;
  isStaff: boolean;
  hasStatus: boolean;
}

function FacilityCard({ facility, isStaff, hasStatus, networkId, controls, isSettingStatus }: FacilityCardProps) {
  const { id, name, statusNote, calculatedStatus, recordCountsEnabled } = facility.facilityItem;
  const areas = recordCountsEnabled ? (facility.areaList ?? []) : [];
  const surfaces = areas.length === 0 ? (facility.surfaceList ?? []) : [];
  const status = (ownerId: number | string, ownerType: 0 | 1, value: number) =>
    hasStatus && (
      <RainOutStatus
        status={value}
        ownerType={ownerType}
        isBusy={isSettingStatus(ownerId, ownerType)}
        onChange={isStaff ? chosen => controls.setStatus(ownerId, ownerType, chosen) : undefined}
      />
    );
  const surfaceRow = (surface: FacilitySurface) => (
    <View key={surface.id} style={styles.surface}>
      <View style={styles.surfaceStatus}>{status(surface.id, RainOutOwnerType.SURFACE, surface.status)}</View>
      <Text numberOfLines={1} style={styles.name}>
        {surface.name}
      </Text>
    </View>
  );

  return (
    <>
      <View style={styles.header}>
        {status(id, RainOutOwnerType.FACILITY, calculatedStatus)}
        <Pressable
          style={styles.title}
          onPress={() =>
            NavigationService.navigateToPage(Routes.app.facility.self, { networkId: networkId!, facilityId: id })
          }
        >
          <View style={styles.names}>
            <Text lg numberOfLines={1}>
              {name}
            </Text>
            {statusNote ? <Text note numberOfLines={2}>{`(${statusNote})`}</Text> : null}
          </View>
          <Icon name="chevron-forward" xs xsGrey />
        </Pressable>
      </View>
      {areas.map(area => (
        <View key={area.id}>
          <AreaRow area={area} facility={facility} isStaff={isStaff} controls={controls} />
          {area.showSurfaceList && area.surfaceList?.map(surfaceRow)}
        </View>
      ))}
      {surfaces.map(surfaceRow)}
      {areas.length + surfaces.length === 0 && (
        <EmptyState text={t(recordCountsEnabled ? `${TEXTS}.noArea` : `${TEXTS}.noSurface`)} />
      )}
    </>
  );
}

interface AreaRowProps {
  area: CountedArea;
  facility: FacilityListEntry;
  isStaff: boolean;
  controls: FacilitiesControls;
}

const AreaRow = ({ area, facility: { facilityItem }, isStaff, controls }: AreaRowProps) => (
  <View style={styles.area}>
    <Pressable
      style={styles.areaTitle}
      aria-expanded={!!area.showSurfaceList}
      onPress={() => controls.toggleSurfaces(facilityItem.id, area)}
    >
      <View style={styles.ring}>
        <OccupancyRing capacityRatio={area.capacityRatio} facilityStatus={facilityItem.calculatedStatus} warnsAtHalf />
      </View>
      <View style={styles.name}>
        <Text numberOfLines={1}>{area.name}</Text>
        {area.lastUpdatedTimeString ? (
          <Text note numberOfLines={2}>{`${t(`${TEXTS}.lastUpdated`)}: ${area.lastUpdatedTimeString}`}</Text>
        ) : null}
      </View>
    </Pressable>
    {isStaff ? (
      <HeadCount
        facilityId={facilityItem.id}
        area={area}
        isClosed={facilityItem.calculatedStatus === FACILITY_STATUS.CLOSED}
        controls={controls}
      />
    ) : (
      <Text lg>{shownCount(area)}</Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  card: { backgroundColor: '#fff', marginBottom: 8, paddingHorizontal: 10, paddingBottom: 6 },
  header: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 56 },
  title: { flex: 1, minHeight: 48, flexDirection: 'row', alignItems: 'center', gap: 6 },
  // If the note has no room beside the name, it moves below.
  names: { flex: 1, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  area: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingVertical: 6,
    borderTopWidth: 1,
    borderTopColor: ThemeVariables.listBorderColor,
  },
  areaTitle: { flex: 1, flexDirection: 'row', alignItems: 'center' },
  ring: { width: 58 },
  name: { flex: 1 },
  surface: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 44, paddingLeft: 12 },
  surfaceStatus: { width: 30, alignItems: 'center' },
});
