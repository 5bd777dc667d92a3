/*
 * Offers the two pen styles as cards, each with a small toolbar drawn from the pen icons. The
 * caller's props go straight to OptionCards, so the same component serves tips and dialogs. The
 * previews are fixed pictures and do not react to what is chosen.
 */
import { StyleSheet, View } from 'react-native';
import { ToolbarPensStyles } from '#core';
import { T } from '../../i18n';
import {
  MiniEraserSvg,
  MiniMarkerSvg,
  MiniPenSvg,
  RealEraserSvg,
  RealMarkerSvg,
  RealPenSvg,
  radius,
  WHITE,
} from '../../kit';
import { OptionCards, type OptionProps } from './option-cards';

/**
 * Shared by both previews, so that they show the same pens and differ in style only.
 */
const [BLACK, RED, YELLOW] = ['#090909', '#F34E3D', '#FDFB66'];

/** How the pens of the toolbar look. */
export const PensStyleOption = (props: OptionProps<ToolbarPensStyles>) => (
  <OptionCards
    {...props}
    options={[
      {
        value: ToolbarPensStyles.REALISTIC,
        label: T('modal-general-settings-option', { id: 'real' }),
        preview: <RealPreview />,
      },
      {
        value: ToolbarPensStyles.MINIMALIST,
        label: T('modal-general-settings-option', { id: 'mini' }),
        preview: <MiniPreview />,
      },
    ]}
  />
);

/** The pens lie under the toolbar and look out of it; that in use looks out further. */
const RealPreview = () => (
  <View style={styles.realRoom}>
    <View style={styles.realPens}>
      <RealEraserSvg />
      <View style={styles.inUse}>
        <RealPenSvg size="L" color={BLACK} />
      </View>
      <RealPenSvg size="L" color={RED} />
      <RealMarkerSvg size="L" color={YELLOW} />
    </View>
    <View style={[styles.toolbar, styles.realToolbar]} />
  </View>
);

/**
 * The tools stand inside the toolbar here. Each key is written on the icon and taken over by its
 * cell, because the cell is what React finds in the list. Four cells of 44 take 176 of the 200,
 * which leaves 12 above and below.
 */
const MiniPreview = () => (
  <View style={[styles.toolbar, styles.miniToolbar]}>
    {[
      <MiniEraserSvg key="eraser" />,
      <MiniPenSvg key="black" size="L" color={BLACK} />,
      <MiniPenSvg key="red" size="S" color={RED} />,
      <MiniMarkerSvg key="marker" size="XXL" color={YELLOW} />,
    ].map((tool) => (
      <View key={tool.key} style={styles.cell}>
        {tool}
      </View>
    ))}
  </View>
);

const PEN_GAP = 10;

/**
 * The mirroring of `realPens` also applies to what is inside it: the shift of 14 for the pen in
 * use goes to the left on the screen, away from the toolbar at the right edge. The toolbar covers
 * the pens' ends because it is rendered after them.
 */
const styles = StyleSheet.create({
  toolbar: {
    width: 48,
    borderRadius: radius.m,
    backgroundColor: WHITE,
    boxShadow: '0 4px 16px rgba(0, 0, 0, 0.12)',
  },
  realRoom: { width: 120, height: 200, justifyContent: 'center' },
  realToolbar: { height: 188, alignSelf: 'flex-end' },
  realPens: {
    position: 'absolute',
    right: 0,
    gap: PEN_GAP,
    // They point away from the toolbar.
    transform: [{ scaleX: -1 }],
  },
  inUse: { transform: [{ translateX: 14 }] },
  miniToolbar: { height: 200, alignItems: 'center', justifyContent: 'center' },
  cell: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
});
