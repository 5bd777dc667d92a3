/*
 * Fills the middle of a tip: an animation if the step has one, then its text, then a choice if it
 * has one. Two tables, looked up by tour and step, decide this, so a step gains either by an entry
 * alone.
 */
import { type ComponentType, createElement } from 'react';
import { StyleSheet } from 'react-native';
import {
  type LottieDocument,
  radius,
  ThemedText,
  textStyles,
  VectorAnimation,
  WHITE,
} from '../kit';
import { addPen, arrangePens, choosePen, chooseTools } from './animations';
import { PensStyleChoice, ViewTypeChoice } from './options/choices';
import { TipTypes, type TourType } from './tip-types';

/**
 * The keys are step indexes and must move along when steps are renumbered.
 */
const animations: Readonly<Partial<Record<TourType, Readonly<Record<number, LottieDocument>>>>> = {
  [TipTypes.CANVAS]: { 1: chooseTools, 3: choosePen, 4: arrangePens, 5: addPen },
};

const choices: Readonly<Partial<Record<TourType, Readonly<Record<number, ComponentType>>>>> = {
  [TipTypes.CANVAS]: { 6: PensStyleChoice },
  [TipTypes.BROWSER]: { 5: ViewTypeChoice },
};

interface StepContentProps {
  type: TourType;
  index: number;
  info: string;
}

/** What a step shows, says and asks. */
export function StepContent({ type, index, info }: StepContentProps) {
  // A tour or step without an entry gives undefined, and that part is left out.
  const animation = animations[type]?.[index];
  const choice = choices[type]?.[index];
  // The choice goes through createElement because JSX would read its lower-case name as a native
  // element.
  return (
    <>
      {animation && <VectorAnimation animation={animation} fit="cover" style={styles.animation} />}
      <ThemedText value={info} style={styles.info} />
      {choice && createElement(choice)}
    </>
  );
}

const styles = StyleSheet.create({
  animation: { width: 390, maxWidth: '100%', height: 240, borderRadius: radius.s },
  info: { ...textStyles.body, color: WHITE },
});
