/*
 * Shows the landing picture of a page in a dialog, with buttons to edit or remove that landing
 * view. The page prop opens the dialog and supplies the picture. Each opening asks the store to
 * load the pages of the active board again, so a newer picture can arrive while the dialog is up.
 * Both actions work on the page id and then close the dialog through the owner.
 */
import { useEffect } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { actions, makePerformer, type PageInfo, PendingViewTypes, useIsHomeVisible } from '#core';
import { useRemovePageLandingView } from '../../../boards/pages/page-actions';
import { useSetPageView } from '../../../boards/pages/pending-view';
import { T } from '../../../i18n';
import {
  Footer,
  space,
  ThemedText,
  TitledDialog,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { DeleteDynamicSvg, EditFrameDynamicSvg, type IconView } from '../../../kit/icons';

interface FramePreviewModalProps {
  page?: PageInfo;
  onRequestClose(): void;
}

/** Nobody tells of the new picture when a view was chosen, or something was drawn there. */
const useRenewPictures = makePerformer(({ dispatch, getState }) => {
  dispatch(actions.channel.sagaLoadPages(getState().channel.activeBoard, undefined, true));
});

/** Shows what people see first when they come to a page. */
export function FramePreviewModal({ page, onRequestClose }: FramePreviewModalProps) {
  const { themeColors } = useAppThemeDesign();
  const setPageView = useSetPageView();
  const removeLandingView = useRemovePageLandingView();
  const renewPictures = useRenewPictures();
  // The effect below depends on this boolean and not on the page itself. Loading the pages can
  // bring a new object for the same page, and with page as a dependency that would start the next
  // load, and so on. Going straight from one page to another therefore loads nothing anew.
  const isShown = page !== undefined;
  useEffect(() => {
    if (isShown) renewPictures();
  }, [isShown, renewPictures]);
  // Builds a press handler from work that needs a page id. It closes the dialog right after
  // starting the work, without waiting for a result, and without a page it only closes.
  const change = (work: (pageId: string) => void) => () => {
    if (page) work(page.pageId);
    onRequestClose();
  };
  return (
    <TitledDialog
      visible={page}
      title={T('frame', { id: 'title' })}
      effectFlag={useIsHomeVisible()}
      onRequestClose={onRequestClose}
      style={styles.box}
    >
      <Image
        // The picture of a page without a landing view of its own is that of the whole page.
        source={{ uri: page?.landingUrl || page?.previewUrlV2 }}
        resizeMode="contain"
        style={[styles.picture, { borderColor: themeColors.fill_8 }]}
      />
      <Footer
        positiveText={T('default-ok')}
        positiveCallback={onRequestClose}
        leftNode={
          <View style={styles.actions}>
            <Action
              Icon={EditFrameDynamicSvg}
              text={T('default-edit')}
              color={themeColors.plim_blue}
              onPress={change((pageId) =>
                setPageView({ pageId, type: PendingViewTypes.LANDINGVIEW }),
              )}
            />
            <Action
              Icon={DeleteDynamicSvg}
              text={T('default-remove')}
              color={themeColors.status_red}
              onPress={change(removeLandingView)}
            />
          </View>
        }
      />
    </TitledDialog>
  );
}

interface ActionProps {
  Icon: IconView;
  text: string;
  color: string;
  onPress(): void;
}

/**
 * One colour serves both the icon and its text, so the two buttons differ only by what is passed
 * in.
 */
const Action = ({ Icon, text, color, onPress }: ActionProps) => (
  <Touchable onPress={onPress} style={styles.action}>
    <Icon fill={color} width={20} />
    <ThemedText value={text} style={[styles.label, { color }]} />
  </Touchable>
);

const styles = StyleSheet.create({
  box: { width: 540 },
  picture: { height: 320, marginTop: space.m, marginHorizontal: space.l, borderWidth: 1 },
  actions: { flexDirection: 'row', gap: space.l },
  action: { height: 40, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  label: textStyles.label,
});
