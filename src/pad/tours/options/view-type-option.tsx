import { ViewTypes } from '#core';
import { T } from '../../i18n';
import { OptionCards, type OptionProps } from './option-cards';
import { GridPicture, ListPicture } from './view-type-pictures';

/** How the boards of the home are listed. */
export const ViewTypeOption = (props: OptionProps<ViewTypes>) => (
  <OptionCards
    {...props}
    options={[
      {
        value: ViewTypes.GRID,
        label: T('modal-general-settings-option', { id: 'grid' }),
        preview: <GridPicture />,
      },
      {
        value: ViewTypes.LIST,
        label: T('modal-general-settings-option', { id: 'list' }),
        preview: <ListPicture />,
      },
    ]}
  />
);
