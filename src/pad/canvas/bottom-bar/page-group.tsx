/*
 * Shows the steps back and forward beside the button for the side panel, and nothing on a template
 * board. In a presentation the targets come from `useFrameSteps` and go to `showFrame`. Otherwise
 * they follow from the place of the active page in the list, and forward from the last page makes
 * a new one if the user may edit.
 */
import { StyleSheet } from 'react-native';
import { bottomBarTestIds, makePerformer, useActivePageId, useMissingPages } from '#core';
import {
  useIsActiveBoardEditable,
  useIsTemplateBoard,
  usePages,
  usePresentationState,
} from '../../accessors';
import { showFrame } from '../../boards/pages/frame-actions';
import { useOnCreateNewPage, useSetBoardActivePage } from '../../boards/pages/page-actions';
import { T } from '../../i18n';
import { space, ThemedText, textStyles, usePadResponsiveLayout, useThemeDesign } from '../../kit';
import { AddDynamicSvg, NextDynamicSvg, PreviousDynamicSvg } from '../../kit/icons';
import { BarGroup } from '../top-bar/bar-controls';
import { useFrameSteps } from './frame-steps';
import { PanelButton } from './panel-button';
import { StepButton } from './step-button';

/** The way through the pages, or through the frames of a presentation. */
export function PageGroup() {
  const { presentationOn } = usePresentationState();
  // No hook may follow this return, so the steps call theirs in components of their own.
  if (useIsTemplateBoard().isTemplateBoard) return null;
  return (
    <BarGroup>
      {presentationOn ? <FrameSteps /> : <PageSteps />}
      <PanelButton />
    </BarGroup>
  );
}

const useShowFrame = makePerformer(showFrame);

function FrameSteps() {
  // Either side is `undefined` where no frame is left to show, and its button then has no target.
  const { backward, forward } = useFrameSteps();
  const showFrame = useShowFrame();
  return (
    <>
      <StepButton
        Icon={PreviousDynamicSvg}
        label={T('bottom-bar', { id: 'previous-frame' })}
        target={backward}
        onStep={showFrame}
      />
      <StepButton
        Icon={NextDynamicSvg}
        label={T('bottom-bar', { id: 'next-frame' })}
        target={forward}
        onStep={showFrame}
      />
    </>
  );
}

/** The least that both groups of the bar need side by side with the number of the page. */
const WIDTH = 350;

/** In place of a page that comes after the last one. */
const NEW_PAGE = '';

function PageSteps() {
  const { themeColors } = useThemeDesign();
  const { pages } = usePages();
  const activePageId = useActivePageId();
  const isEditable = useIsActiveBoardEditable();
  const showPage = useSetBoardActivePage();
  const createPage = useOnCreateNewPage();
  const { canvasWidth } = usePadResponsiveLayout();
  // This is -1 while the active page isn't in the list. Forward then leads to the first page, at
  // index 0, and there is no target back.
  const place = pages.findIndex(({ pageId }) => pageId === activePageId);
  const isListMissing = useMissingPages() !== undefined;
  // With pages A and B, A leads to B, and B to `NEW_PAGE`. While `useMissingPages` reports
  // something, the end of the list isn't taken for the end of the board, and there is no target.
  const next = pages[place + 1]?.pageId ?? (isListMissing ? undefined : NEW_PAGE);
  const makesPage = next === NEW_PAGE && isEditable;
  // `NEW_PAGE` is the target for those who may not edit, too, so the right is checked here again
  // and their tap does nothing.
  const goOn = (pageId: string) => {
    if (pageId !== NEW_PAGE) showPage(pageId);
    else if (isEditable) createPage();
  };
  return (
    <>
      <StepButton
        Icon={PreviousDynamicSvg}
        label={T('bottom-bar', { id: 'previous-page' })}
        target={pages[place - 1]?.pageId}
        onStep={showPage}
      />
      {canvasWidth >= WIDTH && (
        <ThemedText
          testID={bottomBarTestIds.pageCount}
          value={pages.length > 0 ? `${place + 1} / ${pages.length}` : '/'}
          numberOfLines={1}
          style={[styles.count, { color: themeColors.fill_1 }]}
        />
      )}
      <StepButton
        // A quick second tap of who turns the pages makes none.
        key={makesPage ? 'new' : 'next'}
        Icon={makesPage ? AddDynamicSvg : NextDynamicSvg}
        label={T('bottom-bar', { id: makesPage ? 'new-page' : 'next-page' })}
        testID={makesPage ? bottomBarTestIds.addPage : undefined}
        target={next}
        onStep={goOn}
      />
    </>
  );
}

const styles = StyleSheet.create({
  count: { minWidth: 44, marginHorizontal: space.xxs, textAlign: 'center', ...textStyles.note },
});
