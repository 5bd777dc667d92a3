/*
 * Asks for confirmation before one or more pages are deleted. The list of ids belongs to the owner
 * and also decides whether the dialog is open, so closing means setting it to an empty list.
 */
import { useEffectFlag, usePages } from '../../../accessors';
import { useDeletePages } from '../../../boards/pages/page-actions';
import { T } from '../../../i18n';
import { DoubleConfirm, FastModal } from '../../../kit';
import { NoWayBack } from './no-way-back';

interface DeletePagesConfirmProps {
  /** The dialog is there as long as these are pages to delete. */
  deleteIds: string[];
  setDeleteIds(ids: string[]): void;
}

export function DeletePagesConfirm({ deleteIds, setDeleteIds }: DeletePagesConfirmProps) {
  const { pages } = usePages();
  const deletePages = useDeletePages();
  const count = deleteIds.length;
  // The number of the first page as people count, used only when a single page goes. The third
  // page has index 2 and gives 3; an id that is not among the pages gives 0.
  const index = 1 + pages.findIndex(({ pageId }) => pageId === deleteIds[0]);
  const close = () => setDeleteIds([]);
  return (
    <FastModal
      visible={count > 0}
      animationType="slide"
      effectFlag={useEffectFlag()}
      onRequestClose={close}
    >
      <DoubleConfirm
        title={T('modal-delete-page-title')}
        info={
          count === 1
            ? T('modal-delete-page-info', { index })
            : T('modal-delete-pages-info', { count })
        }
        isDestructive
        positiveText={T('default-delete')}
        positiveCallback={() => deletePages(deleteIds)}
        onRequestClose={close}
      >
        <NoWayBack />
      </DoubleConfirm>
    </FastModal>
  );
}
