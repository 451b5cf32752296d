import { useEffect, useRef } from 'react';
import { type TextInputInstance, View } from 'react-native';
import { getTracksFromData } from '@/checkin/studentIdRules';
import { useCardReaders } from '@/checkin/useCardReaders';
import { t } from '@/i18n';
import { Text } from '@/ui/kit';
import { type Draft, detailsOfSelection } from './draft';
import { SampleBox } from './SampleBox';

const TEXTS = 'screens.network.swipeCardRule';

/**
 * Returns the data of the newest card. A reader types this data after the text that is shown already, or in browsers
 * sometimes before it.
 */
function cardIn(typed: string, shown: string): string {
  if (typed.startsWith(shown)) {
    const added = typed.slice(shown.length);
    return /^[%;]/.test(added) ? added : typed;
  }
  const added = typed.endsWith(shown) ? typed.slice(0, -shown.length) : '';
  return /^[%;].*\?/s.test(added) ? added : typed;
}

interface SwipeSampleProps {
  draft: Draft;
  onChange: (change: Partial<Draft>) => void;
}

/**
 * The sample for the rule about cards, in one box or in one for each track. The box that the rule reads gets the focus,
 * so that a reader can type the next card there.
 */
export function SwipeSample({ draft, onChange }: SwipeSampleProps) {
  const { sample, isByTrack, track } = draft;
  useCardReaders({ onDataReceived: data => onChange({ sample: data }) });
  const boxes = useRef<(TextInputInstance | null)[]>([]);
  const current = isByTrack ? track : 0;
  useEffect(() => boxes.current[current]?.focus(), [current]);

  return (isByTrack ? getTracksFromData(sample) : [sample]).map((text, index) => {
    const name = isByTrack ? `${t(`${TEXTS}.Track`)} ${index + 1}` : t(`${TEXTS}.SwipeCardRule`);
    return (
      <View key={name} style={{ gap: 4 }}>
        {isByTrack && <Text note>{name}</Text>}
        <SampleBox
          ref={box => {
            boxes.current[isByTrack ? index + 1 : 0] = box;
          }}
          label={name}
          text={text}
          lines={isByTrack ? 3 : 5}
          onSubmit={typed => onChange({ sample: cardIn(typed, text) })}
          onSelect={(from, to) =>
            onChange({ details: detailsOfSelection(draft, text, from, to), ...(isByTrack && { track: index + 1 }) })
          }
        />
      </View>
    );
  });
}
