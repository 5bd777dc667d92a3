/*
 * Chooses the dark or the light theme of the app by the brightness of the open board's background,
 * when that colour changes.
 */
import { parseCssColor } from '../../base/text/css-color';
import { IdleBoard } from '../../model/boards/board-info';
import type { AppDispatch } from '../../store/actions';
import { ui } from '../../store/actions/ui';
import type { ChannelState } from '../../store/slices/channel';
import type { AppState } from '../../store/state';
import { AppThemes } from '../../store/vocabulary/settings';
import { StateController } from './controller';

type Props = Pick<ChannelState, 'activeBoard'>;

/** Keeps the controls readable on the colour of the open board. */
export class ThemeController extends StateController<Props> {
  protected readonly defaults: Props = { activeBoard: IdleBoard };

  protected mapProps({ channel: { activeBoard } }: AppState): Props {
    return { activeBoard };
  }

  protected act({ activeBoard }: Props, previous: Props, dispatch: AppDispatch): void {
    const { backgroundColor } = activeBoard;
    if (backgroundColor === previous.activeBoard.backgroundColor) return;
    const [red, green, blue] = parseCssColor(backgroundColor || '#FFF', [255, 255, 255]);
    // The weights add up to 1, so luma runs from 0 to 255. #333 gives 51 and pure red about 76,
    // both dark; pure green gives about 150 and is light, as is a board without a colour, which
    // counts as white.
    const luma = 0.299 * red + 0.587 * green + 0.114 * blue;
    dispatch(ui.setAppTheme(luma <= 80 ? AppThemes.Dark : AppThemes.Light));
  }
}
