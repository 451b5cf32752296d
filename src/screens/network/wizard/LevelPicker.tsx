/*
 * Shows the picker for one level of the wizard in a card, with the outcome of its load below it.
 * It keeps no state: the parent passes the entries, the value and the progress, and gets choices
 * and retries back through the callbacks.
 */
import { t } from '@/i18n';
import type { Progress } from '@/ui/components/frame/Loaded';
import { StepFailure } from '@/ui/components/frame/StepFailure';
import { Picker } from '@/ui/components/picker/Picker';
import { Card } from '@/ui/kit';
import { NONE } from './levels';
import type { Entry } from './service';

interface LevelPickerProps {
  prompt: string;
  /**
   * While this is undefined, null or empty, the picker is disabled and has no items, not even the
   * one for `NONE`.
   */
  entries?: Entry[] | null;
  value: string;
  /**
   * Receives `NONE` when the user picks the item with the prompt, which takes the choice back.
   */
  onChange: (value: string) => void;
  /** The state of the load of `entries`. */
  progress?: Progress;
  onRetry: () => void;
}

/** The picker for one level. Its entries are loaded when the level above it is chosen. */
export const LevelPicker = ({ prompt, entries, value, onChange, progress, onRetry }: LevelPickerProps) => (
  <Card style={{ marginHorizontal: 0, paddingHorizontal: 12, backgroundColor: '#fff' }}>
    <Picker
      selectedValue={value}
      onValueChange={onChange}
      iosHeader={prompt}
      placeholder={progress?.isExecuting ? t('screens.network.globalNavigationWizard.loading') : prompt}
      enabled={!!entries?.length}
    >
      {!!entries?.length && <Picker.Item label={prompt} value={NONE} />}
      {entries?.map(({ id, name }) => (
        <Picker.Item key={id} label={name} value={id} />
      ))}
    </Picker>
    <StepFailure progress={progress} onRetry={onRetry} />
  </Card>
);
