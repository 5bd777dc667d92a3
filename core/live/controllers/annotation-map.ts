import { annotationType } from '../../model/annotations/kinds';
import { clearIdMaps } from '../../model/annotations/local-ids';
import type { AppDispatch } from '../../store/actions';
import { annotation } from '../../store/actions/annotation';
import type { AppState } from '../../store/state';
import { StateController } from './controller';

interface Props {
  activePageId: string;
  activeBoardId: string;
}

/** Selections of annotations end with their page, and local identifiers with their board. */
export class AnnotationMapController extends StateController<Props> {
  protected readonly defaults: Props = { activePageId: '', activeBoardId: '' };

  protected mapProps({ quill, channel }: AppState): Props {
    return { activePageId: quill.activePageId, activeBoardId: channel.activeBoard.boardId };
  }

  protected act(props: Props, previous: Props, dispatch: AppDispatch): void {
    if (props.activePageId !== previous.activePageId) {
      dispatch(annotation.clearActive(annotationType.CommentThread));
      dispatch(annotation.clearActive(annotationType.Sticker));
    }
    if (props.activeBoardId !== previous.activeBoardId) clearIdMaps();
  }
}
