/*
 * Words the question before boards are deleted and runs onConfirm once the user agrees; it deletes
 * nothing itself. The texts depend on the number of boards and on the type and state of the first.
 */
import { type BoardInfo, boardTypes, IdleBoard, useHasTrash } from '#core';
import { T } from '../../i18n';
import { DoubleConfirm, showDialog, ThemedText, textStyles } from '../../kit';

interface Deletion {
  /** The first one names the dialog. */
  boards: readonly BoardInfo[];
  onConfirm: () => void;
}

export interface DeleteCanvasModalProps extends Deletion {
  onRequestClose: () => void;
}

export function DeleteCanvasModal({ boards, onConfirm, onRequestClose }: DeleteCanvasModalProps) {
  // An empty list gives no board: the type falls back to normal and the name stays blank.
  const [board] = boards;
  const count = boards.length;
  const type = board?.boardType ?? boardTypes.NORMAL;
  const isTemplate = type === boardTypes.TEMPLATE;
  // A template, or a board that is deleted already, goes for good. The value is text because it
  // picks a wording in T.
  const forever = board?.isDeleted || isTemplate ? 'true' : 'false';
  const name = board ? board.boardName || T('default-untitled') : '';
  // The hook stands left of the && so that it runs at each rendering, whatever forever is. A
  // normal board without a trash gets the other wording; a template doesn't, as its forever is
  // 'true'.
  const isLost = !useHasTrash(board ?? IdleBoard) && forever === 'false';
  return (
    <DoubleConfirm
      title={T('confirm-delete-canvas', { count, forever, type })}
      info={
        isLost
          ? T('confirm-delete-canvas-elsewhere', { count, name })
          : T('confirm-delete-canvas-content', { count, name, forever, type })
      }
      positiveText={T('default-delete')}
      isDestructive
      negativeText={T('default-cancel')}
      positiveCallback={onConfirm}
      onRequestClose={onRequestClose}
    >
      {isTemplate && (
        <ThemedText
          value={T('template-cannot-recover', { count })}
          style={[textStyles.body, medium]}
        />
      )}
    </DoubleConfirm>
  );
}

const medium = { fontWeight: '500' } as const;

export const confirmDeletion = (deletion: Deletion) =>
  showDialog(({ hide }) => <DeleteCanvasModal {...deletion} onRequestClose={hide} />);
