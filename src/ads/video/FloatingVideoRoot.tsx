import { View } from 'react-native';
import { useSelector } from 'react-redux';
import { SessionValues } from '@/core/session/SessionValues';
import type { AppState } from '@/core/store/StoreManager';
import { IPhoneXHelper } from '@/ui/styles';
import { CNXVideo } from './CNXVideo';
import { height, isConnatix, mayShowVideoAds, width } from './FloatingVideo';
import { VideoPage } from './VideoPage';

const NOTCH = 34;

/** The floating video over pages that contain a `FloatingVideo`. This build doesn't mount it. */
export function FloatingVideoRoot() {
  const { showFloatAdUnit, floatAdUnitStyle } = useSelector((state: AppState) => state.rootIndexScreen);
  const mayShow = useSelector(mayShowVideoAds);
  const address = useSelector(() => SessionValues.get('appVideoUrl') ?? '');
  if (!showFloatAdUnit || !mayShow) return null;
  const { bottom } = floatAdUnitStyle;
  const raised = typeof bottom === 'number' && IPhoneXHelper.needFitIphoneX && { bottom: bottom + NOTCH };
  return (
    <View
      testID="videoBox"
      style={[
        { position: 'absolute', bottom: 75, right: 2, width, height, backgroundColor: '#000' },
        floatAdUnitStyle,
        raised,
      ]}
    >
      {isConnatix(address) ? <CNXVideo /> : <VideoPage url={address} />}
    </View>
  );
}
