import { View } from 'react-native';
import { T } from '../i18n';
import { NavigatorBar, PhoneText } from '../kit';
import { page, router } from '../router';

function OtherLoginPage({ showBack }: { showBack: boolean }) {
  return (
    <View>
      {showBack && <NavigatorBar leftPressed={() => router.pop('OtherLoginPage')} />}
      <PhoneText role="heading">{T('LoginPage', { id: 'SignIn' })}</PhoneText>
    </View>
  );
}

export const otherLoginPage = page({ key: 'OtherLoginPage', type: 'login' }, OtherLoginPage);
