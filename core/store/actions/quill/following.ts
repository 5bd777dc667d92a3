import { action } from '../action';

export const following = {
  setCanvasFollowAvatarShow: (canvasFollowAvatarShow: boolean) =>
    action('SET_CANVAS_FOLLOW_AVATAR_SHOW', { canvasFollowAvatarShow }),
  setCanvasFollowLockScreen: (canvasFollowLockScreen: boolean) =>
    action('SET_CANVAS_FOLLOW_LOCK_SCREEN', { canvasFollowLockScreen }),
  setCanvasFollowLockFollowersScreen: (canvasFollowLockFollowersScreen: boolean) =>
    action('SET_CANVAS_FOLLOW_LOCK_FOLLOWERS_SCREEN', { canvasFollowLockFollowersScreen }),
  setCanvasLockViewport: (canvasLockViewport: boolean) =>
    action('SET_CANVAS_LOCK_VIEWPORT', { canvasLockViewport }),
};
