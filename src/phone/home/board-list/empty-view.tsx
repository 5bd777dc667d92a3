/*
 * Shows a notice with a drawn sheet for a list without boards, and names the server that was
 * asked. It is mounted while the list is loading too, but then it is transparent and hidden from
 * screen readers.
 */
import { useEffect } from 'react';
import { Animated, StyleSheet, useAnimatedValue } from 'react-native';
import { Rect } from 'react-native-svg';
import { Line, palettes } from '#common/drawings';
import { getServerConfig } from '#core';
import { T } from '../../i18n';
import { useNativeDriver } from '../../kit';
import { Notice } from './notice';
import { Picture } from './picture';

const { day } = palettes;

/**
 * With the fade the notice is fully there after 500 + 300 = 800 ms.
 */
const DELAY = 500;
const FADE = 300;

/** A list that is only on its way is empty too: the notice comes when it has had its time. */
export function EmptyView({ isLoading }: { isLoading: boolean }) {
  const opacity = useAnimatedValue(0);
  // `setValue` also stops a fade that is under way, so a list that starts loading again hides the
  // notice at once.
  useEffect(() => {
    if (isLoading) {
      opacity.setValue(0);
      return;
    }
    const fade = { toValue: 1, delay: DELAY, duration: FADE, useNativeDriver };
    Animated.timing(opacity, fade).start();
  }, [opacity, isLoading]);
  return (
    <Animated.View aria-hidden={isLoading} style={[styles.view, { opacity }]}>
      <Notice
        picture={<EmptySheet />}
        title={T('HomePage', { id: 'MainEmptyTitle' })}
        text={`${T('HomePage', { id: 'MainEmptyDes' })} ${new URL(getServerConfig().domain).host}`}
      />
    </Animated.View>
  );
}

/**
 * The paper and its outline have to agree: 48 + 104 = 152 and 34 + 72 = 106 are the right and
 * lower edges of the path.
 */
const EmptySheet = () => (
  <Picture>
    <Rect x={48} y={34} width={104} height={72} rx={8} fill={day.paper} />
    <Line
      d="M56 34H144Q152 34 152 42V98Q152 106 144 106H56Q48 106 48 98V42Q48 34 56 34Z"
      color={day.line}
      width={3}
    />
    <Line d="M76 82q6-7 12 0t12 0t12 0t12 0" color={day.wave} width={3} />
    <Line d="M148 62L166 44L174 52L156 70L146 73Z" color={day.line} width={3} />
  </Picture>
);

const styles = StyleSheet.create({ view: { flex: 1 } });
