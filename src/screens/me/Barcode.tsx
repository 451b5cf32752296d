import { View } from 'react-native';
import { CodeCanvas } from '@/platform/codeCanvas';
import { Path, Svg } from '@/platform/svg';
import { code128 } from './code128';

const MODULE = 2;

/** A text as a barcode for scanners. The bars of a long text are narrower, so that it fits. */
export function Barcode({ text, height = 70 }: { text: string; height?: number }) {
  const widths = code128(text);
  let end = 0;
  const bars = widths.map((width, index) => {
    end += width;
    return index % 2 ? '' : `M${end - width} 0h${width}v1h-${width}z`;
  });
  if (!end) return null;
  return (
    <View accessible role="img" aria-label={text} style={{ width: end * MODULE, maxWidth: '100%', height }}>
      <CodeCanvas margin={{ x: 12, y: 0 }}>
        <Svg width="100%" height="100%" viewBox={`0 0 ${end} 1`} preserveAspectRatio="none">
          <Path d={bars.join('')} fill="#000" />
        </Svg>
      </CodeCanvas>
    </View>
  );
}
