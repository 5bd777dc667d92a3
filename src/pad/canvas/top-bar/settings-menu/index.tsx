/*
 * Puts the settings button and its dropdown in the top bar. The entries are ready-made actions
 * handed to CanvasActionItem, so what they do is changed there, and their order here.
 */
import { useEffectFlag } from '../../../accessors';
import { T } from '../../../i18n';
import { Dropdown, useThemeDesign } from '../../../kit';
import { SettingsDynamicSvg } from '../../../kit/icons';
import { CanvasActionItem, settingsActions as does } from '../../actions';
import { BarButton } from '../bar-controls';

/** The settings of the board and of the canvas. */
export function CanvasSettingsDropdown() {
  // Styles the dropdown alone; the button has no theme of its own here.
  const { themeStyles } = useThemeDesign();
  return (
    <Dropdown
      position="bottom-right"
      offset={BELOW}
      containerStyle={themeStyles.dropdown}
      effectFlag={useEffectFlag()}
      trigger={
        <BarButton
          Icon={SettingsDynamicSvg}
          label={T('dropdown-canvas-setting', { id: 'title' })}
        />
      }
    >
      <CanvasActionItem action={does.ofBoard} />
      <CanvasActionItem action={does.showLaser} />
      <CanvasActionItem action={does.hideLaser} />
      <CanvasActionItem action={does.ofApplication} />
      <CanvasActionItem action={does.feedback} />
    </Dropdown>
  );
}

/**
 * Outside the component, so that the offset is the same object at each render.
 */
const BELOW = { x: 0, y: 4 };
