import { Fragment } from 'react';
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Icon, Pressable, Text } from '@/ui/kit';
import { OccupancyRing } from '../shared/facility/OccupancyRing';
import { RainOutStatus } from '../shared/facility/RainOutStatus';
import { type FacilityArea, RainOutOwnerType } from '../shared/facility/records';
import { AddRow } from './AddRow';
import type { FacilityControls } from './controls';
import { StaffRow } from './StaffRow';

const TEXTS = 'screens.facility.views.areaList';
const { editArea, editSurface } = Routes.app.facility;

/** How full a facility's areas are, and the surfaces in each. */
export function AreaListView({ areas, controls }: { areas: FacilityArea[]; controls: FacilityControls }) {
  const { facility, editorParams } = controls;
  return (
    <>
      {areas.map(area => (
        <Fragment key={area.id}>
          <StaffRow
            isStaff={facility.isSchoolAdmin}
            isBusy={controls.isRunning('removeArea', area.id)}
            onEdit={() => NavigationService.navigateToPage(editArea, { ...editorParams, areaId: area.id })}
            onDelete={() => controls.removeArea(area.id)}
            question={t(`${TEXTS}.areYouSureToDeleteArea`)}
          >
            <OccupancyRing capacityRatio={area.capacityRatio} facilityStatus={facility.calculatedStatus ?? -1} />
            <View style={styles.name}>
              <Text numberOfLines={1}>{area.name}</Text>
              {area.lastUpdatedTimeString ? (
                <Text note numberOfLines={1}>{`${t(`${TEXTS}.lastUpdated`)}: ${area.lastUpdatedTimeString}`}</Text>
              ) : null}
            </View>
            <Text lg center>
              {area.currentCount}
            </Text>
            <Pressable
              aria-label={area.name}
              aria-expanded={!!area.showSurfaceList}
              onPress={() => controls.setSurfacesShown(area.id, !area.showSurfaceList)}
              style={styles.fold}
            >
              <Icon name={area.showSurfaceList ? 'chevron-up' : 'chevron-down'} xs muted />
            </Pressable>
          </StaffRow>
          {area.showSurfaceList &&
            area.surfaceList?.map(surface => (
              <StaffRow
                key={surface.id}
                isStaff={facility.isSchoolAdmin}
                isBusy={controls.isRunning('removeSurfaceFromArea', surface.id)}
                onEdit={() => NavigationService.navigateToPage(editSurface, { ...editorParams, surfaceId: surface.id })}
                onDelete={() => controls.removeSurfaceFromArea(surface.id)}
                question={t(`${TEXTS}.areYouSureToDeleteSurfaceFromArea`)}
              >
                <View style={styles.status}>
                  {controls.isRainOutEnabled && (
                    <RainOutStatus status={surface.status} ownerType={RainOutOwnerType.SURFACE} />
                  )}
                </View>
                <Text numberOfLines={1} style={styles.name}>
                  {surface.name}
                </Text>
              </StaffRow>
            ))}
        </Fragment>
      ))}
      {facility.isSchoolAdmin && (
        <AddRow
          text={t(`${TEXTS}.addAreaTip`)}
          onPress={() => NavigationService.navigateToPage(editArea, { ...editorParams })}
        />
      )}
      {areas.length === 0 && <EmptyState text={t(`${TEXTS}.noArea`)} />}
    </>
  );
}

const styles = StyleSheet.create({
  name: { flex: 1 },
  fold: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  status: { width: 50, alignItems: 'center' },
});
