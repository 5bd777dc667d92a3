/*
 * Draws four joined buttons that act as one radio group for the direction of a transition. It
 * holds no state: the caller passes the current direction and gets the chosen one through
 * onChoose.
 */
import { StyleSheet } from 'react-native';
import { EffectDirections, type FrameDirection } from '#core';
import { T } from '../../../i18n';
import { ChoiceGroup, fixedColors, radius, Touchable, uiColors } from '../../../kit';
import {
  DirectionDownSvg,
  DirectionLeftSvg,
  DirectionRightSvg,
  DirectionUpSvg,
} from '../../../kit/icons';

interface DirectionPickerProps {
  /**
   * If this equals none of the four choices, no button is marked as checked.
   */
  direction: FrameDirection;
  onChoose(direction: EffectDirections): void;
}

const { LEFT, RIGHT, UP, DOWN } = EffectDirections;

/**
 * The order here is the order on the screen. The first has no line on its left, so four choices
 * get three dividers.
 */
const choices = [
  { id: LEFT, Icon: DirectionLeftSvg },
  { id: RIGHT, Icon: DirectionRightSvg },
  { id: UP, Icon: DirectionUpSvg },
  { id: DOWN, Icon: DirectionDownSvg },
] as const;

/** The ways in which a transition can go. */
export const DirectionPicker = ({ direction, onChoose }: DirectionPickerProps) => (
  <ChoiceGroup role="radiogroup" style={styles.picker}>
    {choices.map(({ id, Icon }, place) => (
      <Touchable
        key={id}
        role="radio"
        aria-label={T('frame-direction', { id })}
        aria-checked={id === direction}
        onPress={() => onChoose(id)}
        style={[styles.choice, place > 0 && styles.divided, id === direction && styles.chosen]}
      >
        <Icon width={18} />
      </Touchable>
    ))}
  </ChoiceGroup>
);

/**
 * Hidden overflow keeps the square background of a chosen end button inside the group's rounded
 * corners.
 */
const styles = StyleSheet.create({
  picker: {
    flexDirection: 'row',
    borderWidth: 1,
    borderColor: fixedColors.pickerBorder,
    borderRadius: radius.s,
    overflow: 'hidden',
  },
  choice: { width: 32, height: 30, alignItems: 'center', justifyContent: 'center' },
  divided: { borderLeftWidth: 1, borderLeftColor: uiColors.gray6 },
  chosen: { backgroundColor: uiColors.gray3 },
});
