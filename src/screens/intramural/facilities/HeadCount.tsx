import { useEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Button, Icon, Input } from '@/ui/kit';
import type { FacilitiesControls } from './FacilitiesControls';
import { type CountedArea, shownCount } from './records';

interface HeadCountProps {
  facilityId: number | string;
  area: CountedArea;
  isClosed: boolean;
  controls: FacilitiesControls;
}

/** Staff count the people in an area here: one more, one less, or a typed number. */
export function HeadCount({ facilityId, area, isClosed, controls }: HeadCountProps) {
  const count = shownCount(area);
  const submit = () => controls.submitCount(facilityId, area);
  const onUnmount = useRef(submit);
  onUnmount.current = () => {
    if (area.entered && !area.entered.sentBy) submit();
  };
  useEffect(() => () => onUnmount.current(), []);
  return (
    <View style={styles.counter}>
      <Button
        aria-label={`${area.name} -1`}
        disabled={isClosed || count === 0}
        onPress={() => controls.stepCount(facilityId, area.id, -1)}
        style={[styles.button, styles.first]}
      >
        <Icon name="remove" />
      </Button>
      <Input
        aria-label={area.name}
        value={String(count)}
        keyboardType="number-pad"
        selectTextOnFocus
        onChangeText={text => controls.typeCount(facilityId, area.id, text)}
        onBlur={submit}
        style={styles.input}
      />
      <Button
        aria-label={`${area.name} +1`}
        disabled={isClosed || count >= area.maxCount}
        onPress={() => controls.stepCount(facilityId, area.id, 1)}
        style={[styles.button, styles.last]}
      >
        <Icon name="add" />
      </Button>
    </View>
  );
}

const styles = StyleSheet.create({
  counter: { flexDirection: 'row', alignItems: 'stretch' },
  button: { width: 45, paddingHorizontal: 0 },
  first: { borderTopRightRadius: 0, borderBottomRightRadius: 0 },
  last: { borderTopLeftRadius: 0, borderBottomLeftRadius: 0 },
  input: { flex: 0, width: 60, minWidth: 60, borderWidth: 2, borderColor: '#000', textAlign: 'center' },
});
