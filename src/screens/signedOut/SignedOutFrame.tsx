import { NavigationContext } from '@react-navigation/native';
import { type ReactNode, useContext, useEffect } from 'react';
import { Platform, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { PRIMARY_COLOR } from '@/core/AppValues';
import { messageOf } from '@/core/api/ApiError';
import { Logo } from '@/images/Logo';
import { SplashPicture } from '@/images/SplashPicture';
import { AlertText, Button, Icon, Text } from '@/ui/kit';
import { IPhoneXHelper } from '@/ui/styles';

export interface SignedOutFrameProps {
  /** The link at the top right to another signed-out page. */
  link?: { text: string; onPress: () => void };
  onBack?: { text: string; onPress: () => void };
  footer?: ReactNode;
  children: ReactNode;
}

const isLight = AppConfig.IS_WHITE_BACKGROUND;
/** The color of text on the background of the signed-out pages. */
export const SIGNED_OUT_COLOR = isLight ? PRIMARY_COLOR : '#fff';
export const ROW_COLOR = isLight ? '#f4f6f8' : 'rgba(255,255,255,.16)';

/** The frame of the signed-out pages: the picture, the links at the top, the logo, and a column that scrolls. */
export const SignedOutFrame = ({ link, onBack, footer, children }: SignedOutFrameProps) => (
  <View style={{ flex: 1, backgroundColor: isLight ? '#fff' : '#123f70' }}>
    {isLight ? <DarkClock /> : <SplashPicture />}
    <View style={[{ flex: 1 }, IPhoneXHelper.fitForContainer]}>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
        contentContainerStyle={styles.page}
      >
        <View style={styles.links}>
          {onBack && <TopLink icon="chevron-back" {...onBack} />}
          <View style={{ flex: 1 }} />
          {link && <TopLink endIcon="chevron-forward" {...link} />}
        </View>
        <AppName />
        {children}
        <View style={{ flex: 1 }} />
        {footer}
      </ScrollView>
    </View>
  </View>
);

/** iOS draws its clock over the page, so a white page needs a dark clock. Android has a colored bar behind it. */
function DarkClock() {
  const page = useContext(NavigationContext);
  useEffect(() => {
    if (Platform.OS === 'ios') page?.setOptions({ statusBarStyle: 'dark' });
  }, [page]);
  return null;
}

/** The logo and the app's name. They are small in a short window, for example above a keyboard. */
function AppName() {
  const isShort = useWindowDimensions().height < 620;
  return (
    <View style={[styles.logo, isShort && styles.shortLogo]}>
      <Logo size={isShort ? 36 : 76} color={SIGNED_OUT_COLOR} />
      <Text style={[styles.name, isShort && { fontSize: 16 }]}>{AppConfig.APP_NAME}</Text>
    </View>
  );
}

const TopLink = ({
  text,
  icon,
  endIcon,
  onPress,
}: {
  text: string;
  icon?: string;
  endIcon?: string;
  onPress: () => void;
}) => (
  <Button transparent style={{ paddingHorizontal: 8 }} onPress={onPress}>
    {icon && <Icon name={icon} xs style={{ color: SIGNED_OUT_COLOR }} />}
    <Text style={{ color: SIGNED_OUT_COLOR }}>{text}</Text>
    {endIcon && <Icon name={endIcon} xs style={{ color: SIGNED_OUT_COLOR }} />}
  </Button>
);

/** The red error message above a form. */
export const ErrorLine = ({ error }: { error?: { message?: string } | null }) =>
  error ? <AlertText style={styles.error}>{messageOf(error)}</AlertText> : null;

const styles = StyleSheet.create({
  page: { flexGrow: 1, paddingHorizontal: 24, paddingBottom: 20, width: '100%', maxWidth: 460, alignSelf: 'center' },
  links: { flexDirection: 'row', minHeight: 48, marginHorizontal: -12, marginTop: 6 },
  logo: { alignItems: 'center', gap: 10, paddingTop: 12, paddingBottom: 26 },
  shortLogo: { flexDirection: 'row', justifyContent: 'center', paddingTop: 0, paddingBottom: 16 },
  name: { flexShrink: 1, color: SIGNED_OUT_COLOR, fontSize: 18, fontWeight: '600' },
  error: {
    color: '#8d201b',
    backgroundColor: '#fde4e2',
    borderRadius: 8,
    overflow: 'hidden',
    padding: 10,
    marginBottom: 12,
    lineHeight: 19,
  },
});
