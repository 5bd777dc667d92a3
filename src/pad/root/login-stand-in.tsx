/*
 * Takes an access token from the link that started the application, trades it for a sign-in and
 * the teams of that user, and puts both into the store, while a plain notice is on screen.
 */
import { useEffect } from 'react';
import { Linking, StyleSheet, View } from 'react-native';
import { actions, Log, useAppDispatch } from '#core';
import { ThemedText } from '../components';
import { authenticate, fetchTeams, useAppThemeDesign, useGetAccessTokenInLink } from '../hooks';
import type { InitialDataRef } from './initial-data';

/** Signs in with a link that holds an access token, until there is a screen for it. */
export function LoginStandIn(_: { initialDataRef: InitialDataRef }) {
  const dispatch = useAppDispatch();
  const { themeStyles } = useAppThemeDesign();
  const tokenIn = useGetAccessTokenInLink();
  useEffect(() => {
    const signIn = async (link: string | null) => {
      const token = tokenIn(link ?? '');
      if (!token) return;
      const result = await authenticate(token);
      // The teams go in before the sign-in, as the root and its watchers react to the sign-in.
      // Both requests are answered by then, so a failure of either leaves the store as it was.
      dispatch(actions.team.setTeams(await fetchTeams(result.user)));
      dispatch(actions.auth.setAuthDone(result));
    };
    Linking.getInitialURL()
      .then(signIn)
      .catch((error) => Log.error(error));
  }, [dispatch, tokenIn]);
  return (
    <View style={[styles.screen, themeStyles.basic]}>
      <ThemedText value="The sign-in screen is being built." />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
