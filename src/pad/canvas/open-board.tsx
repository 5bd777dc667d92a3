/*
 * Shows the open board under a bar with its name and pages, and adds the tools if it may be
 * edited. The brush is kept here because the tool row changes it and the canvas draws with it,
 * while closing and turning pages go through the store.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { actions, IdleBoard, makePerformer } from '#core';
import { useActiveBoard, useIsActiveBoardEditable, usePages } from '../accessors';
import { T } from '../i18n';
import { IconButton, ThemedText, textStyles, useAppThemeDesign } from '../kit';
import { ArrowLeftwardDynamicSvg, ArrowRightwardDynamicSvg } from '../kit/icons';
import { Bar } from './bar';
import { BoardCanvas } from './board-canvas';
import { type Brush, ToolRow } from './tool-row';

/**
 * The home comes first, so that the idle board is never active here while the home is still
 * hidden.
 */
const useCloseBoard = makePerformer(({ dispatch }) => {
  dispatch(actions.ui.setHomeVisible(true));
  dispatch(actions.channel.setActiveBoard(IdleBoard));
});

const useShowPage = makePerformer(({ dispatch }, pageId: string) => {
  dispatch(actions.quill.setActivePageId(pageId));
});

/** The open board with the few things that are needed to draw on it. */
export function OpenBoard() {
  const { themeStyles } = useAppThemeDesign();
  const { boardName } = useActiveBoard().activeBoard;
  const isEditable = useIsActiveBoardEditable();
  const closeBoard = useCloseBoard();
  const [brush, setBrush] = useState<Brush>({ mode: 'kPen', color: '#090909' });
  return (
    <View style={[styles.screen, themeStyles.basic]}>
      <Bar>
        <IconButton Icon={ArrowLeftwardDynamicSvg} label={T('home-back')} onPress={closeBoard} />
        <ThemedText
          role="heading"
          value={boardName || T('default-untitled')}
          numberOfLines={1}
          style={styles.title}
        />
        <PageSwitch />
      </Bar>
      <BoardCanvas brush={brush} />
      {isEditable && <ToolRow brush={brush} onChange={setBrush} />}
    </View>
  );
}

function PageSwitch() {
  const { activePageId } = useActiveBoard();
  const { pages } = usePages();
  const showPage = useShowPage();
  // With three pages and the first one active, `place` is 0: `pages[-1]` is undefined, which
  // disables the way back, `next` is the second page, and the text reads "1 / 3".
  const place = pages.findIndex(({ pageId }) => pageId === activePageId);
  const [former, next] = [pages[place - 1], pages[place + 1]];
  // Stands below the hooks, since React needs them called in the same order even when nothing is
  // drawn.
  if (pages.length < 2) return null;
  return (
    <>
      <IconButton
        Icon={ArrowLeftwardDynamicSvg}
        label={T('home-page', { id: 'previous' })}
        disabled={!former}
        onPress={() => former && showPage(former.pageId)}
      />
      <ThemedText value={`${place + 1} / ${pages.length}`} style={textStyles.note} />
      <IconButton
        Icon={ArrowRightwardDynamicSvg}
        label={T('home-page', { id: 'next' })}
        disabled={!next}
        onPress={() => next && showPage(next.pageId)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  title: { flexGrow: 1, ...textStyles.title },
});
