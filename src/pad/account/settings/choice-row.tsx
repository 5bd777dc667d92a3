/*
 * Draws a setting as a row with a menu and carries a choice out in up to three places: canvas,
 * storage and store. The row reads its active item from the store, so it changes once the last of
 * these steps is dispatched.
 */
import { getUserOrMock, makePerformer, type Performing, useShallowEqualSelector } from '#core';
import { T } from '../../i18n';
import { SettingOptionRow } from '../option-rows/setting-option-row';
import type { SettingChoice, SettingValue } from './choices';

function choose<Value extends SettingValue>(
  { dispatch, getState }: Performing,
  choice: SettingChoice<Value>,
  value: Value,
): void {
  choice.tellCanvas?.(value);
  // The user is read when the choice is made, not when the row was drawn.
  choice.save(getUserOrMock(getState()).userId, value);
  dispatch(choice.show(value));
}

/**
 * Takes a function instead of a choice and a value, so that their common type stays known in the
 * closure.
 */
const usePerform = makePerformer((store, perform: (store: Performing) => void) => perform(store));

/** A setting of which one of a few values is chosen, at once and for good. */
export function ChoiceRow<Value extends SettingValue>({
  choice,
}: {
  choice: SettingChoice<Value>;
}) {
  const perform = usePerform();
  const { title, info, values } = choice;
  return (
    <SettingOptionRow
      text={T(title)}
      info={info && T(info)}
      dropdownInfo={{
        activeItemId: useShallowEqualSelector(choice.current),
        items: values.map((id) => ({
          id,
          label: T('modal-general-settings-option', { id }),
          onPress: () => {
            perform((store) => choose(store, choice, id));
            return true;
          },
        })),
      }}
    />
  );
}
