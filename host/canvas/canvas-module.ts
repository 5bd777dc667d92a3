import type { CanvasModule } from '#native/canvas/module';
import { unavailable } from '../unavailable';
import type { Pages } from './pages';

const settingNames = [
  'onPresentationState',
  'setDoubleTapType',
  'setFollowState',
  'setSmartObjectConvertMode',
  'setSmartTextConvertMode',
  'setUnimpededViewport',
  'setUserName',
] as const satisfies readonly (keyof CanvasModule)[];

type SettingName = (typeof settingNames)[number];

/** What the canvas was told last. It is told before it has a view, which then starts with this. */
export const canvasSettings: { [Name in SettingName]?: Parameters<CanvasModule[Name]> } = {};

const keep =
  (name: SettingName) =>
  (...values: never[]) => {
    Object.assign(canvasSettings, { [name]: values });
  };

/** There is no canvas in this host yet: it keeps its settings and refuses whatever concerns content. */
export function canvasModule(
  pages: Pick<Pages, 'isEgressOn' | 'permission' | 'restBaseUrl'>,
): CanvasModule {
  return Object.assign(Object.create(unavailable<CanvasModule>('CanvasModule')), {
    ...Object.fromEntries(settingNames.map((name) => [name, keep(name)])),
    enableEventEgress(isOn: boolean) {
      pages.isEgressOn = isOn;
    },
    setBoardPermission(permission: string) {
      pages.permission = permission;
    },
    setHostUrl(restBaseUrl: string) {
      pages.restBaseUrl = restBaseUrl;
    },
    // It has no menus and no text entry that a touch elsewhere could end.
    onExternalUIAction() {},
  });
}
