/*
 * Draws the menu in which the transition of one frame is chosen, with a preview of the present one
 * on top. Effects without a direction come first, then those with one, and both kinds report
 * through `setEffect`. Nothing is remembered here: the preview, the active row and the picker
 * follow from the `frame` that is passed in.
 */
import { StyleSheet, View } from 'react-native';
import {
  DirectionEffectTypes,
  EffectDirections,
  EffectNoDirection,
  EffectTypes,
  type PageFrame,
} from '#core';
import { useSetFrameEffect } from '../../../boards/pages/frame-actions';
import { T } from '../../../i18n';
import {
  DropdownItem,
  fixedColors,
  radius,
  space,
  ThemedText,
  textStyles,
  VectorAnimation,
} from '../../../kit';
import { PlaySvg } from '../../../kit/icons';
import { EffectMap } from '../graphics';
import { DirectionPicker } from './direction-picker';

interface TransitionMenuProps {
  /**
   * Needed beside the frame, because the same frame id can occur on several pages.
   */
  pageId: string;
  frame: PageFrame;
}

/** How a frame gives way to the next. The menu stays open, so that one can be compared with another. */
export function TransitionMenu({ pageId, frame }: TransitionMenuProps) {
  const { frameId, effect, direction } = frame;
  const setEffect = useSetFrameEffect();
  // An effect with a direction takes over the one that the frame has. After an effect without any
  // there is none to take over, so going from Dissolve to Push begins at the left.
  const lastDirection = direction === EffectNoDirection ? EffectDirections.LEFT : direction;
  return (
    <>
      <View style={styles.header}>
        <PlaySvg width={20} />
        <ThemedText value={T('frame-transition')} style={styles.title} />
      </View>
      <VectorAnimation animation={EffectMap[`${effect}-${direction}`]} style={styles.preview} />
      {Object.values(EffectTypes).map((id) => (
        <DropdownItem
          key={id}
          id={id}
          textLabel={T('frame-effect', { id })}
          isActive={id === effect}
          onPress={() => {
            setEffect(pageId, frameId, id, EffectNoDirection);
            // False is what keeps the menu open after the press.
            return false;
          }}
        />
      ))}
      {Object.values(DirectionEffectTypes).map((id) => (
        <DropdownItem
          key={id}
          id={id}
          textLabel={T('frame-effect', { id })}
          onPress={() => {
            // Pressing the active effect again sends the direction it already has. Another
            // direction is chosen in the picker, which is drawn in the active row alone.
            setEffect(pageId, frameId, id, lastDirection);
            return false;
          }}
          rightNode={
            id === effect && (
              <DirectionPicker
                direction={direction}
                onChoose={(chosen) => setEffect(pageId, frameId, id, chosen)}
              />
            )
          }
        />
      ))}
    </>
  );
}

const styles = StyleSheet.create({
  header: {
    height: 40,
    paddingHorizontal: space.m,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.s,
  },
  title: { ...textStyles.note, color: fixedColors.onDark },
  preview: {
    width: 242,
    height: 100,
    marginHorizontal: space.m,
    marginBottom: space.xs,
    borderRadius: radius.s,
  },
});
