import { StyleSheet, View } from 'react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { t } from '@/i18n';
import { EmptyState } from '@/ui/components/lists/EmptyState';
import { Text } from '@/ui/kit';
import { RainOutStatus } from '../shared/facility/RainOutStatus';
import { type FacilitySurface, RainOutOwnerType } from '../shared/facility/records';
import { AddRow } from './AddRow';
import type { FacilityControls } from './controls';
import { NewSurfaceForm } from './NewSurfaceForm';
import { StaffRow } from './StaffRow';

const TEXTS = 'screens.facility.views.surfaceList';

interface SurfaceListViewProps {
  surfaces: FacilitySurface[];
  /** The text in the form for a new surface, or undefined if the form is closed. */
  newName?: string;
  controls: FacilityControls;
}

/** The courts, fields and lanes of a facility, and which of them are closed because of rain. */
export function SurfaceListView({ surfaces, newName, controls }: SurfaceListViewProps) {
  const { facility, editorParams } = controls;
  const isStaff = facility.isSchoolAdmin;
  const edit = (surfaceId: FacilitySurface['id']) =>
    NavigationService.navigateToPage(Routes.app.facility.editSurface, { ...editorParams, surfaceId });
  return (
    <>
      {surfaces.map(({ id, name, status }) => (
        <StaffRow
          key={id}
          isStaff={isStaff}
          isBusy={controls.isRunning('removeSurface', id)}
          onEdit={() => edit(id)}
          onDelete={() => controls.removeSurface(id)}
          question={t(`${TEXTS}.areYouSureToDeleteSurface`)}
        >
          <View style={styles.status}>
            {controls.isRainOutEnabled && (
              <RainOutStatus
                status={status}
                ownerType={RainOutOwnerType.SURFACE}
                isBusy={controls.isRunning('updateSurfaceStatus', id)}
                onChange={isStaff ? chosen => controls.setStatus(id, chosen) : undefined}
              />
            )}
          </View>
          <Text numberOfLines={1} style={{ flex: 1 }}>
            {name}
          </Text>
        </StaffRow>
      ))}
      {isStaff &&
        (newName === undefined ? (
          <AddRow text={t(`${TEXTS}.addSurfaceTip`)} onPress={() => controls.setFormOpen(true)} />
        ) : (
          <NewSurfaceForm
            name={newName}
            onChangeName={controls.nameSurface}
            isSaving={controls.isRunning('saveSurface')}
            onSave={() => controls.addSurface(newName)}
            onCancel={() => controls.setFormOpen(false)}
          />
        ))}
      {surfaces.length === 0 && <EmptyState text={t(`${TEXTS}.noSurface`)} />}
    </>
  );
}

const styles = StyleSheet.create({ status: { width: 30, alignItems: 'center' } });
