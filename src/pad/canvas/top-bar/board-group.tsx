import { StyleSheet } from 'react-native';
import { actions, makePerformer, useActiveBoardId } from '#core';
import { useIsActiveBoardEditable, useIsBoardResting } from '../../accessors';
import { T } from '../../i18n';
import { HomeDynamicSvg } from '../../kit/icons';
import { BarButton, BarGroup } from './bar-controls';
import { CanvasMenu } from './board-menu';
import { SyncStatusIndicator } from './sync-status';
import { ViewOnlyBadge } from './view-only-badge';

const useShowHome = makePerformer(({ dispatch }) => {
  dispatch(actions.ui.setHomeVisible(true));
});

/** The way home, the open board with its menu, and what there is to know of it. */
export function BoardGroup() {
  const boardId = useActiveBoardId();
  const isEditable = useIsActiveBoardEditable();
  // Then it can't be edited for a moment only.
  const isResting = useIsBoardResting();
  const showHome = useShowHome();
  return (
    <>
      <BarGroup style={styles.group}>
        <BarButton Icon={HomeDynamicSvg} label={T('home-back')} onPress={showHome} />
        <CanvasMenu />
      </BarGroup>
      {!isEditable && !isResting && boardId !== '' && <ViewOnlyBadge />}
      <SyncStatusIndicator />
    </>
  );
}

const styles = StyleSheet.create({
  group: { minWidth: 84, maxWidth: 304, flexShrink: 1 },
});
