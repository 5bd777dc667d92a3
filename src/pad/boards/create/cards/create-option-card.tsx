/*
 * Shows one option for a new canvas as a card with a picture, a name and, for fixed sizes, the
 * measurements. The picture's Touchable fills the card and hands the option to onClick, while the
 * bar with the texts lies over its lower part. Templates also get a menu in that bar, which opens
 * a preview without going through onClick. OptionPicture chooses what is drawn by the type of the
 * option.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { Picture } from '#common/kit';
import { backgroundColors, type CreateCanvas, publicTemplateCategories } from '#core';
import {
  OverlayBorder,
  radius,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { getItemName } from '../option-names';
import { BlankPicture } from './blank-picture';
import { PresentationPicture } from './presentation-picture';
import { TemplatePreviewMenu } from './template-preview-menu';

type Option = CreateCanvas.CreateOption;

interface CreateOptionCardProps {
  option: Option;
  onClick?: (option: Option) => void;
  isBig?: boolean;
  /**
   * Applied after the card's own styles, so it can override its size and colours.
   */
  style?: StyleProp<ViewStyle>;
}

/**
 * Presentations can't be pressed, and their picture is drawn from slides kept in the code. Their
 * menu stays usable, since it lies outside the disabled Touchable.
 */
const isPresentation = (option: Option) =>
  option.type === 'template' && option.template.category === publicTemplateCategories.Presentation;

/** One way to begin a canvas. */
export function CreateOptionCard({ option, onClick, isBig = false, style }: CreateOptionCardProps) {
  const { themeColors } = useAppThemeDesign();
  const name = getItemName(option);
  // Written out in place because the comparison also narrows the type, which lets sizeString be
  // read below.
  const isFixed = option.type === 'blank' && option.blankType === 'fixed';
  return (
    <OverlayBorder
      style={[
        styles.card,
        isBig && styles.big,
        { borderColor: themeColors.border_1, backgroundColor: themeColors.background_8 },
        style,
      ]}
    >
      <Touchable
        feedback="shade"
        aria-label={name}
        disabled={isPresentation(option)}
        onPress={() => onClick?.(option)}
        style={[styles.picture, { backgroundColor: themeColors.background_8 }]}
      >
        <OptionPicture option={option} isBig={isBig} />
      </Touchable>
      <View style={[styles.bar, { backgroundColor: themeColors.background_1 }]}>
        <View style={styles.texts}>
          <ThemedText value={name} numberOfLines={1} style={styles.name} />
          {isFixed && (
            <ThemedText
              value={option.sizeString}
              numberOfLines={1}
              style={[textStyles.small, { color: themeColors.fill_2 }]}
            />
          )}
        </View>
        {option.type === 'template' && <TemplatePreviewMenu template={option.template} />}
      </View>
    </OverlayBorder>
  );
}

function OptionPicture({ option, isBig }: { option: Option; isBig: boolean }) {
  if (option.type === 'blank') return <BlankPicture option={option} isBig={isBig} />;
  // Options that are neither blank nor a template have no picture here; the card then shows its
  // background and name.
  if (option.type !== 'template') return null;
  const { thumbnailUrlV2, backgroundColor } = option.template;
  // For a presentation, thumbnailUrlV2 is used as the name of a built-in slide, not as an address
  // to load. This has to be settled before the ordinary thumbnail below.
  if (isPresentation(option)) {
    return (
      <View style={styles.slide}>
        <PresentationPicture name={thumbnailUrlV2 ?? ''} />
      </View>
    );
  }
  return (
    <View style={[styles.paper, { backgroundColor: backgroundColor || backgroundColors.BC00 }]}>
      {!!thumbnailUrlV2 && <Picture uri={thumbnailUrlV2} fit="contain" style={styles.thumbnail} />}
    </View>
  );
}

/**
 * Used both as the height of the bar and as the padding under the picture, so the two must stay
 * equal. 140 - 52 = 88 and 172 - 52 = 120 are the heights for which BlankPicture draws.
 */
const BAR_HEIGHT = 52;

/**
 * The bar lies over the Touchable and would otherwise take its presses. With box-none the bar
 * itself lets them through and with none the texts do too, so of all that is in the bar only the
 * menu catches a press.
 */
const styles = StyleSheet.create({
  card: { width: 190, height: 140, borderRadius: radius.s, borderWidth: 1 },
  big: { width: 392, height: 172 },
  /** The whole card can be pressed; the bar with the menu lies above. */
  picture: { ...StyleSheet.absoluteFill, paddingBottom: BAR_HEIGHT, borderRadius: radius.s },
  slide: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingVertical: space.xs },
  paper: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  thumbnail: { width: 164, height: 81 },
  bar: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: BAR_HEIGHT,
    paddingLeft: space.s,
    paddingRight: space.xxs,
    flexDirection: 'row',
    alignItems: 'center',
    pointerEvents: 'box-none',
  },
  texts: { flex: 1, minWidth: 0, pointerEvents: 'none' },
  name: { ...textStyles.note, fontWeight: '500' },
});
