import { View } from 'react-native';
import { ENTITY_TYPE } from '@/core/AppConstants';
import { Routes } from '@/core/navigation/Routes';
import { connectScreen } from '@/core/screens/connectScreen';
import { createHandlers } from '@/core/store/slice';
import { isEqual } from '@/core/utils';
import { t } from '@/i18n';
import { MultilineTextInput } from '@/ui/components/inputs/MultilineTextInput';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { Icon, ListItem, Pressable, Switch, Text } from '@/ui/kit';
import { EditorPage } from '../../shared/schoolForm/EditorPage';
import { RecordEditor } from '../../shared/schoolForm/RecordEditor';
import { FieldRow, Row } from '../editor/FieldRow';
import { RainOutSettings } from '../editor/RainOutSettings';
import { isRainedOut, rainOutProblems } from '../editor/rainOut';
import { StatusRow } from '../editor/StatusRow';
import { changeHoursSettings, changeSettings, editFacility, type FacilityRecord } from './actions';
import { hoursProblems, lacksTime } from './hours';
import { WeekHours } from './WeekHours';

const { actions } = editFacility;
const TEXTS = 'screens.facility.editFacility';

/** The staff describe a facility, say when it is open, and close it in bad weather. */
class EditFacility extends RecordEditor<typeof editFacility, { facilityVm: FacilityRecord }> {
  readonly routeName = Routes.app.facility.editFacility;

  actionHandlers = createHandlers(editFacility, {
    loadScreenView: this.loadHandlers,
    saveFacility: {
      done: ({ data }) => this.handleSaved(data.facilityVo.id),
      error: this.showError,
    },
  });

  private get loadArgs(): Parameters<typeof actions.loadScreenViewAsync> {
    const { networkId, facilityId } = this.navParams;
    return [networkId, ENTITY_TYPE.NETWORK, facilityId ?? this.savedId];
  }
  load = () => this.dispatch(actions.loadScreenViewAsync(...this.loadArgs));

  private change = (fields: Partial<FacilityRecord>) => {
    this.props.pageStore.autoRefetch.markDirty();
    this.dispatch(changeSettings({ ...this.props.pageStore.state.viewModel!, ...fields }));
  };

  private validate = () => {
    const { viewModel, isRainOutEnabled } = this.props.pageStore.state;
    const { name, address, showEditHours, openHoursVo } = viewModel!;
    const week = openHoursVo ?? [];
    const known = this.savedForm?.facilityVm.openHoursVo ?? [];
    // While the hours aren't being edited, the only problem is a day that the user has opened without its times.
    const newlyOpen = week.filter(day => lacksTime(day) && !known.some(before => isEqual(before, day)));
    return [
      ...(name ? [] : [t(`${TEXTS}.youShouldInputName`)]),
      ...(address ? [] : [t(`${TEXTS}.youShouldInputAddress`)]),
      ...hoursProblems(showEditHours ? week : newlyOpen),
      ...(isRainOutEnabled ? rainOutProblems(viewModel!, TEXTS) : []),
    ];
  };

  getFormValues = () => ({ facilityVm: this.props.pageStore.state.viewModel! });
  private save = () => this.send((known, entered) => actions.saveFacilityAsync(this.loadArgs, known, entered));

  private renderForm(facility: FacilityRecord) {
    const { isRecordCountEnabled, isRainOutEnabled } = this.props.localState;
    const { showEditHours } = facility;
    return (
      <>
        <FieldRow
          label={t(`${TEXTS}.name`)}
          placeholder={t(`${TEXTS}.pleaseInputName`)}
          value={facility.name ?? ''}
          onChangeText={name => this.change({ name })}
        />
        <FieldRow
          label={t(`${TEXTS}.address`)}
          placeholder={t(`${TEXTS}.pleaseInputAddress`)}
          value={facility.address ?? ''}
          onChangeText={address => this.change({ address })}
        />
        {isRecordCountEnabled && (
          <Row label={t(`${TEXTS}.enableRecordCount`)}>
            <View style={{ flex: 1, alignItems: 'flex-end' }}>
              <Switch
                value={!!facility.recordCountsEnabled}
                onValueChange={recordCountsEnabled => this.change({ recordCountsEnabled })}
                aria-label={t(`${TEXTS}.enableRecordCount`)}
              />
            </View>
          </Row>
        )}
        <ListHeader text={t(`${TEXTS}.status`)} />
        <StatusRow status={facility.status} texts={TEXTS} onChange={status => this.change({ status })} />
        {isRainOutEnabled && isRainedOut(facility) && (
          <RainOutSettings record={facility} texts={TEXTS} onChange={this.change} />
        )}
        <ListHeader text={t(`${TEXTS}.description`)} />
        <MultilineTextInput
          value={facility.description ?? ''}
          onChangeText={description => this.change({ description })}
          placeholder={t(`${TEXTS}.pleaseInputDescription`)}
          autoCorrect={false}
          autoCapitalize="none"
          style={{ minHeight: 100, paddingHorizontal: 12, backgroundColor: '#fff' }}
        />
        <ListItem itemDivider>
          <Text note style={{ flex: 1 }}>
            {t(`${TEXTS}.hours`)}
          </Text>
          <Pressable
            aria-label={t(`${TEXTS}.hours`)}
            aria-pressed={!!showEditHours}
            onPress={() => this.change({ showEditHours: !showEditHours })}
            hitSlop={12}
          >
            <Icon name="pencil-outline" muted style={{ fontSize: 20 }} />
          </Pressable>
        </ListItem>
        <WeekHours
          hours={facility.openHoursVo ?? []}
          onChange={showEditHours ? (index, fields) => this.dispatch(changeHoursSettings(index, fields)) : undefined}
        />
      </>
    );
  }

  render() {
    const { viewModel } = this.props.localState;
    return (
      <EditorPage
        title={t(this.navParams.facilityId == null ? `${TEXTS}.addFacility` : `${TEXTS}.editFacility`)}
        onBack={this.goBack}
        loading={this.progress('loadScreenView')}
        onRetry={this.load}
        saveText={t(`${TEXTS}.save`)}
        isSaving={this.progress('saveFacility')?.isExecuting}
        validate={this.validate}
        onSave={this.save}
      >
        {viewModel && this.renderForm(viewModel)}
      </EditorPage>
    );
  }
}

export const EditFacilityScreen = connectScreen(editFacility, EditFacility);
