/*
 * Runs a fixed list of controllers over one store. `setup` must come first: it hands over the
 * store and subscribes, and from then on each notification from the store makes one pass through
 * the list in array order. In a pass a controller gets either `onUpdate` with the dispatcher and
 * the current state, or `reset`, depending on `isRunning`. The controllers share the session and
 * the API access that the constructor receives, so a test can pass its own.
 */
import { apiAccess } from '../api/current-api';
import type { AppStore } from '../store/create-app-store';
import { AnalyticsController } from './controllers/analytics';
import { AnnotationMapController } from './controllers/annotation-map';
import { AuthPropsController } from './controllers/auth-props';
import { BoardsController } from './controllers/boards';
import { ChannelsController } from './controllers/channels';
import { CommentModeController } from './controllers/comment-mode';
import type { Controller } from './controllers/controller';
import { FollowController } from './controllers/follow';
import { type BoardPageModule, GuestSocketController } from './controllers/guest-socket';
import { LastOpenBoardController } from './controllers/last-open-board';
import { TeamsController } from './controllers/teams';
import { ThemeController } from './controllers/theme';
import { guestSocketHandler } from './session/guest-socket-handler';

/** After every action, lets the controllers act on what has changed in the state. */
export class UpdateHandler {
  private store?: AppStore;
  private unsubscribe?: () => void;
  private isRunning = false;
  /**
   * The same instance also stands in `controllers`; this reference is kept so that the board page
   * module can be handed to it later.
   */
  private readonly guestSocketController: GuestSocketController;
  private readonly controllers: readonly Controller[];

  constructor(session = guestSocketHandler, access = apiAccess) {
    this.guestSocketController = new GuestSocketController(session);
    this.controllers = [
      new BoardsController(session, access),
      new ChannelsController(session, access),
      new FollowController(),
      new AuthPropsController(),
      new ThemeController(),
      new LastOpenBoardController(access),
      new CommentModeController(),
      new AnnotationMapController(),
      new AnalyticsController(),
      new TeamsController(session, access),
      // Last, so that the live session knows what the others have changed.
      this.guestSocketController,
    ];
  }

  setup({ store, isOn = true }: { store: AppStore; isOn?: boolean }): void {
    // Drops the subscription to an earlier store, so a second `setup` doesn't leave two passes per
    // action.
    this.unsubscribe?.();
    this.store = store;
    this.isRunning = isOn;
    this.unsubscribe = store.subscribe(() => this.update());
  }

  /** Off, nothing is watched; switched on, the whole state is news. */
  set isOn(isOn: boolean) {
    // The flag must change before the pass, because `update` reads it to choose between `onUpdate`
    // and `reset`.
    this.isRunning = isOn;
    this.update();
  }

  setBoardPageModuleToSocketModule(module: BoardPageModule): void {
    this.guestSocketController.boardPageModule = module;
  }

  private update(): void {
    const { store, controllers } = this;
    for (const controller of controllers) {
      // The state is read anew for each controller, so a later one sees what an earlier one has
      // just dispatched. Before `setup` there is no store, and a pass only resets.
      if (store && this.isRunning) controller.onUpdate(store.dispatch, store.getState());
      else controller.reset();
    }
  }
}

export const updateHandler = new UpdateHandler();
