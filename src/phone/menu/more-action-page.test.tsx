/*
 * Presses an item of the menu and, in the second case, replaces the home with a sign-in page
 * before the menu's pause is over. The item's page may open only if the home is still there.
 */
import { act, fireEvent, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { installPhone, startPages, withState } from '../testing/phone';

await installPhone();
await startPages();
const { router } = await import('../router');
const { moreActionPage } = await import('./more-action-page');
const Menu = moreActionPage.component as () => React.ReactNode;

test.each([
  [true, 'AboutPlimPage'],
  [false, 'OtherLoginPage'],
])('an item opens its page only while somebody is signed in: %s', (isSignedIn, current) => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  router.replace('HomePage', {});
  router.push('MoreActionPage');
  const { unmount } = withState().draw(<Menu />);
  fireEvent.click(screen.getByText('About Plim'));
  if (!isSignedIn) router.replace('OtherLoginPage', { showBack: false });
  // Longer than the menu's pause of 300, so the delayed action has had its turn.
  act(() => vi.advanceTimersByTime(1000));
  expect(router.currentScene).toBe(current);
  unmount();
  vi.useRealTimers();
});
