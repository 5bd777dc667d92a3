/*
 * Offers the ways to write a colour in a small menu and keeps the choice. A chosen format goes to
 * the store, from which the label and the fields read it, and into the settings of the user. The
 * menu is closed whenever the keyboard changes its frame, as its trigger may then be somewhere
 * else.
 */
import { useEffect, useRef } from 'react';
import { Keyboard, StyleSheet } from 'react-native';
import { actions, ColorFormats, makePerformer, useColorFormat } from '#core';
import { useEffectFlag } from '../../../accessors';
import { StorageManager } from '../../../data/settings';
import { T } from '../../../i18n';
import {
  Dropdown,
  type DropdownHandle,
  DropdownItem,
  radius,
  space,
  ThemedText,
  type ThemeName,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { ArrowDownSmallDynamicSvg } from '../../../kit/icons';

/**
 * The dispatch changes the fields at once; the saving keeps the choice under the user's id. It
 * also goes ahead when there is no sign-in result, with an empty id.
 */
const useChooseFormat = makePerformer(({ dispatch, getState }, format: ColorFormats) => {
  dispatch(actions.ui.setColorFormat(format));
  const userId = getState().auth.result?.user.userId ?? '';
  StorageManager.saveUserSettingColorFormat(userId, format);
});

/**
 * Used for the trigger, its spoken label and the items, so a new format needs a name here.
 */
const names = { [ColorFormats.HEX]: 'Hex', [ColorFormats.RGB]: 'RGB' };

/** How colours are written, here and in all editors after this one. */
export function ColorFormatSelector({ withTheme }: { withTheme?: ThemeName }) {
  const { themeColors } = useAppThemeDesign(withTheme);
  const current = useColorFormat();
  const chooseFormat = useChooseFormat();
  const effectFlag = useEffectFlag();
  // A keyboard going away would close a menu just opened, so the dropdown is told not to dismiss
  // it.
  const menu = useMenuBesideKeyboard();
  return (
    <Dropdown
      ref={menu}
      position="top-right"
      offset={{ x: 0, y: 4 }}
      dismissKeyboard={false}
      effectFlag={effectFlag}
      trigger={
        <Touchable
          feedback="tint"
          aria-label={`${T('toolbar-color-action', { id: 'format' })}: ${names[current]}`}
          style={styles.trigger}
        >
          <ThemedText
            value={names[current]}
            style={[textStyles.note, { color: themeColors.fill_1 }]}
          />
          <ArrowDownSmallDynamicSvg fill={themeColors.fill_1} />
        </Touchable>
      }
    >
      {Object.values(ColorFormats).map((format) => (
        <DropdownItem
          key={format}
          textLabel={names[format]}
          isActive={format === current}
          onChoose={() => chooseFormat(format)}
        />
      ))}
    </Dropdown>
  );
}

/** The keyboard moves what the menu stands beside. */
function useMenuBesideKeyboard() {
  const menu = useRef<DropdownHandle>(null);
  useEffect(() => {
    // Looks the menu up when the event comes, not when the effect runs, and does nothing if there
    // is none.
    const close = () => menu.current?.onRequestClose();
    // Listening before and after the move also catches a menu that was opened in between.
    const subscriptions = (['keyboardWillChangeFrame', 'keyboardDidChangeFrame'] as const).map(
      (event) => Keyboard.addListener(event, close),
    );
    // The listeners belong to the keyboard and outlive this component unless they are removed.
    return () => {
      for (const subscription of subscriptions) subscription.remove();
    };
  }, []);
  return menu;
}

const styles = StyleSheet.create({
  trigger: {
    width: 54,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xxs,
    borderRadius: radius.s,
  },
});
