import { useMemo } from 'react';
import { actions, type CreateCanvas, makePerformer, SmartChannels } from '#core';
import { T } from '../../../i18n';
import { Button, EmptyNote, showToast, useOnlyNewest } from '../../../kit';
import { useCreateCanvasWithOption } from '../create-canvas';
import { OptionList } from '../option-list';

/** The template opens for whoever makes it to be drawn. */
const useCreateTemplate = makePerformer(({ dispatch }, isDialogOpen: () => boolean) => {
  dispatch(
    actions.channel.sagaNewBoard(SmartChannels.TEMPLATES, '', {}, ({ errMsg }) => {
      if (errMsg !== 'success') {
        showToast(T('create-canvas-custom-failed'));
        return;
      }
      dispatch(actions.ui.setHomeVisible(false));
      // Over a canvas, no home goes away that would take the dialog with it.
      if (isDialogOpen()) dispatch(actions.ui.setNewCanvasModal(false));
    }),
  );
});

interface CustomTabProps {
  options: readonly CreateCanvas.TemplateOption[];
}

/** The templates of the workspace and the user's own. */
export function CustomTab({ options }: CustomTabProps) {
  const create = useCreateCanvasWithOption();
  const createTemplate = useCreateTemplate();
  const noteQuestion = useOnlyNewest();
  const sections = useMemo(() => [{ id: 'custom', options }], [options]);
  if (options.length === 0) {
    return (
      <EmptyNote
        title={T('create-canvas-custom-empty')}
        info={T('create-canvas-custom-empty-detail')}
      >
        <Button
          text={T('create-canvas-custom-empty-create')}
          onPress={() => createTemplate(noteQuestion())}
        />
      </EmptyNote>
    );
  }
  return <OptionList sections={sections} onClick={create} />;
}
