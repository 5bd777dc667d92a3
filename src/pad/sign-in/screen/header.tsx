/*
 * Draws the bar at the top of the sign-in screen. Its button leads from the start page to the join
 * code, and from any other page back to the start. The page itself is the caller's state, which
 * changes through setContentType.
 */
import { StyleSheet, View } from 'react-native';
import { Lettering, radius, space, Touchable, useAppThemeDesign } from '../../kit';
import { LoginTitle } from '../form/title';
import { LoginContentTypes } from '../methods/types';

interface LoginHeaderProps {
  contentType: LoginContentTypes;
  setContentType: (contentType: LoginContentTypes) => void;
  /** Nobody can go anywhere while somebody is being signed in. */
  isBusy: boolean;
}

const { START, JOIN_WITH_CODE } = LoginContentTypes;

/** The product's name, and the way to the join code or back. */
export function LoginHeader({ contentType, setContentType, isBusy }: LoginHeaderProps) {
  const { themeColors } = useAppThemeDesign();
  const isStart = contentType === START;
  // The key changes with isStart, so React mounts a new Touchable for the other direction instead
  // of reusing the one just pressed.
  return (
    <View style={styles.header}>
      <Lettering text="plim" size={40} weight={13} color={themeColors.fill_1} />
      {!isBusy && (
        <Touchable
          key={String(isStart)}
          onPress={() => setContentType(isStart ? JOIN_WITH_CODE : START)}
          style={styles.switch}
        >
          <LoginTitle type={isStart ? 'join-with-code-16' : 'back-to-sign-16'} />
        </Touchable>
      )}
    </View>
  );
}

/**
 * Without the button, space-between leaves the lettering alone at the left, so it doesn't move
 * while somebody is being signed in.
 */
const styles = StyleSheet.create({
  header: {
    position: 'absolute',
    top: 24,
    height: 60,
    left: 48,
    right: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
  },
  /** Room to touch, which takes no place. */
  switch: {
    paddingVertical: space.m + space.xxs,
    paddingHorizontal: space.xs,
    marginHorizontal: -space.xs,
    borderRadius: radius.s,
  },
});
