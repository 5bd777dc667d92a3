import { createElement } from 'react';
import { View } from 'react-native';
import { colors } from '../kit';
import type { PageRecord } from './pages';

export type RouteItem = PageRecord | readonly (PageRecord | readonly PageRecord[])[];

const groupNames = ['login', 'tab', 'scene', 'alert', 'modal'] as const;
type GroupName = (typeof groupNames)[number];
export type RouteGroups = Readonly<Record<GroupName, readonly PageRecord[]>>;

const isPage = (item: unknown): item is PageRecord =>
  typeof item === 'object' && item !== null && 'routeConfig' in item && Boolean(item.routeConfig);

/** The groups in which a page stands; those with an unknown type are scenes. */
function groupsOf({ routeConfig: { type = 'scene' } }: PageRecord): readonly GroupName[] {
  if (type === 'login&&scene') return ['login', 'scene'];
  return [groupNames.find((name) => name === type) ?? 'scene'];
}

/** Sorts the pages of the route list, in which lists may stand two deep. */
export function dispatchRoutes(routes: readonly RouteItem[]): RouteGroups {
  const pages = routes.flat(2).filter(isPage);
  const inGroup = (name: GroupName) => pages.filter((page) => groupsOf(page).includes(name));
  return {
    login: inGroup('login'),
    tab: inGroup('tab'),
    scene: inGroup('scene'),
    alert: inGroup('alert'),
    modal: inGroup('modal'),
  };
}

export interface Scene {
  readonly key: string;
  readonly title: string;
  readonly clone: boolean;
  readonly gestureEnabled: boolean;
  readonly isBesidePage: boolean;
  readonly component: PageRecord['component'];
}

export function createSceneByConfig({ routeConfig, component }: PageRecord): Scene {
  const { key, title = 'no title', clone = false } = routeConfig;
  if (!key) throw new Error('Give your page a unique key !!!  ----SceneConfig');
  const { gestureEnabled = true, isBesidePage = false } = routeConfig;
  return { key, title, clone, gestureEnabled, isBesidePage, component };
}

/** Stands in for the pages of an empty group. */
export const emptyView: PageRecord = {
  routeConfig: { key: 'emptyView' },
  component: () => createElement(View, { style: { flex: 1, backgroundColor: colors.white } }),
};

/** Pages in a stack, with the alerts that can open over them. */
export interface Branch {
  readonly key: 'init' | 'login';
  readonly stack: readonly Scene[];
  readonly overlays: readonly Scene[];
}

export interface SceneTree {
  readonly key: 'modal';
  /** What shows before anything was opened. */
  readonly initial: Branch;
  readonly branches: readonly Branch[];
}

/** Alerts open over the sign-in pages as well as over those of a signed-in user. */
export function getRouteTemplate({ login, scene, alert }: RouteGroups): SceneTree {
  const scenes = (pages: readonly PageRecord[]) =>
    (pages.length > 0 ? pages : [emptyView]).map(createSceneByConfig);
  const overlays = scenes(alert);
  const signedIn: Branch = { key: 'init', stack: scenes(scene), overlays };
  const signIn: Branch = { key: 'login', stack: scenes(login), overlays };
  return { key: 'modal', initial: signIn, branches: [signedIn, signIn] };
}
