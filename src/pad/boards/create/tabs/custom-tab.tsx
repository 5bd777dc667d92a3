/*
 * Lists custom templates to begin from, or offers to make a first one when there are none.
 */
import { useMemo } from 'react';
import { actions, type CreateCanvas, makePerformer } from '#core';
import { T } from '../../../i18n';
import { Button, EmptyNote, useOnlyNewest } from '../../../kit';
import { makeTemplate } from '../../actions/make-template';
import { useCreateCanvasWithOption } from '../create-canvas';
import { OptionList } from '../option-list';

/**
 * The check is passed in from the press and asked only in the callback of `makeTemplate`, so the
 * answer fits that later moment.
 */
const useCreateTemplate = makePerformer((store, isDialogOpen: () => boolean) =>
  makeTemplate(store, {}, () => {
    // Over a canvas, no home goes away that would take the dialog with it.
    if (isDialogOpen()) store.dispatch(actions.ui.setNewCanvasModal(false));
  }),
);

interface CustomTabProps {
  options: readonly CreateCanvas.TemplateOption[];
}

/** The templates of the workspace and the user's own. */
export function CustomTab({ options }: CustomTabProps) {
  const create = useCreateCanvasWithOption();
  const createTemplate = useCreateTemplate();
  const noteQuestion = useOnlyNewest();
  // Keeps the same array while the options are the same, so that `OptionList` doesn't calculate
  // its rows anew on each render.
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
  // Reached only with at least one option, so the list needs no `empty` content.
  return <OptionList sections={sections} onClick={create} />;
}
