import { Easing, StyleSheet, View } from 'react-native';
import { Logo } from '@/images/Logo';
import { SplashPicture } from '@/images/SplashPicture';
import { CircleProgress } from '@/ui/components/progress/CircleProgress';
import { Turning } from '@/ui/components/progress/Turning';

/** The splash picture with a ring that turns around the logo. */
export const SplashView = () => (
  <View style={[styles.page, styles.center]} role="progressbar">
    <SplashPicture />
    <Turning easing={Easing.linear}>
      <CircleProgress borderWidth={6} percentage={0.4} backColor="rgba(255,255,255,.2)" frontColor="#fff" />
    </Turning>
    <View style={[StyleSheet.absoluteFill, styles.center]}>
      <Logo size={70} color="#fff" />
    </View>
  </View>
);

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#19589b' },
  center: { alignItems: 'center', justifyContent: 'center' },
});
