import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { T } from '../../../i18n';
import {
  EscapeKey,
  IconButton,
  Panel,
  radius,
  space,
  ThemedText,
  type ThemeName,
  ToolbarShadow,
  textStyles,
  useAppThemeDesign,
  useFocusInside,
} from '../../../kit';
import { CloseDynamicSvg, DeleteDynamicSvg } from '../../../kit/icons';
import { ColorFields } from './color-fields';
import { fromHex, fromHsv, type PickedColor } from './hsv';
import { HsvPicker } from './hsv-picker';

export interface ColorEditorProps {
  /** "#" and six digits. Its owner passes back what was submitted. */
  startHex: string;
  /** Told at the end of each choice, always in upper case. */
  submitColor: (hex: string) => void;
  deleteColor: () => void;
  deleteEnabled: boolean;
  requestClose: () => void;
  withTheme?: ThemeName;
}

const black = fromHsv({ h: 0, s: 0, v: 0 });

/** The colour that is edited. One that comes back from its owner keeps the hue that it was given. */
function useEditedColor(startHex: string) {
  const [color, setColor] = useState(() => fromHex(startHex) ?? black);
  const [former, setFormer] = useState(startHex);
  if (former !== startHex) {
    setFormer(startHex);
    if (color.hex !== startHex) setColor(fromHex(startHex) ?? black);
  }
  return [color, setColor] as const;
}

/** Edits one colour, by eye or by its code. */
export function ColorEditor({ startHex, submitColor, withTheme, ...header }: ColorEditorProps) {
  const [color, setColor] = useEditedColor(startHex);
  const [turn, setTurn] = useState(0);
  /** What is under the finger. */
  const [picking, setPicking] = useState<PickedColor>();
  const shown = picking ?? color;
  /** What precedes it in the header deletes the colour. */
  const choice = useRef<View>(null);
  useFocusInside(choice);

  const finish = (picked: PickedColor = color) => {
    submitColor(picked.hex);
    setColor(picked);
    setPicking(undefined);
    setTurn(turn + 1);
  };
  return (
    <ToolbarShadow style={styles.editor}>
      <EscapeKey onPress={header.requestClose} />
      <Panel corner={4} withTheme={withTheme} />
      <EditorHeader {...header} withTheme={withTheme} />
      <View ref={choice}>
        <HsvPicker hsv={shown.hsv} onPicking={setPicking} onPicked={finish} />
        <ColorFields hex={shown.hex} turn={turn} withTheme={withTheme} onPicked={finish} />
      </View>
    </ToolbarShadow>
  );
}

type EditorHeaderProps = Omit<ColorEditorProps, 'startHex' | 'submitColor'>;

function EditorHeader({ deleteColor, deleteEnabled, requestClose, withTheme }: EditorHeaderProps) {
  const { themeColors } = useAppThemeDesign(withTheme);
  const { fill_1, fill_4 } = themeColors;
  return (
    <View style={styles.header}>
      <ThemedText
        role="heading"
        value={T('toolbar-pick-color')}
        numberOfLines={1}
        style={[styles.title, { color: fill_1 }]}
      />
      {deleteEnabled && (
        <IconButton
          Icon={DeleteDynamicSvg}
          label={T('toolbar-color-action', { id: 'delete' })}
          fill={fill_4}
          onPress={deleteColor}
        />
      )}
      <IconButton
        Icon={CloseDynamicSvg}
        label={T('toolbar-edit-pen-action', { id: 'close' })}
        fill={fill_4}
        onPress={requestClose}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  editor: { width: 242, borderRadius: radius.s },
  header: {
    height: 32,
    margin: space.m,
    // The icons end where the text of the fields does.
    marginRight: space.xs,
    flexDirection: 'row',
    alignItems: 'center',
  },
  title: { ...textStyles.label, flex: 1, fontWeight: '500' },
});
