import { View } from 'react-native';
import { NavigatorBar } from '../kit';
import { page } from '../router';

function HomePage() {
  return (
    <View>
      <NavigatorBar title="Home" />
    </View>
  );
}

export const homePage = page({ key: 'HomePage', gestureEnabled: false }, HomePage);
