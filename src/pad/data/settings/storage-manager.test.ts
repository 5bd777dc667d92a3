/*
 * Checks `StorageManager` against two storages in memory, an open and a secure one, whose delays
 * let later writes overtake earlier ones unless the code keeps them in order. The tests put texts
 * straight into the maps, call the manager and compare its answers as well as what the maps hold
 * afterwards. They cover signing out and in again, a storage that refuses changes, texts from
 * earlier versions or in unreadable form, and eviction from the e-mail cache. Some calls are left
 * without `await` on purpose, because their overlap is what is tested.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { type AuthResult, EventBus } from '#core';
import type { TextStorage } from '#native/device/storage';
import { installModules } from '../../../../host/testing';

/** Reads and writes take a while, writes the longer the earlier they were asked for. */
function slowStorage(texts: Map<string, string>): TextStorage {
  let patience = 20;
  const wait = () => {
    // The first write waits 19 ms, the second 18, and from the twentieth on the wait is 0.
    patience = Math.max(0, patience - 1);
    return new Promise((resolve) => setTimeout(resolve, patience));
  };
  return {
    getItem: async (key) => texts.get(key) ?? null,
    setItem: async (key, text) => {
      await wait();
      texts.set(key, text);
    },
    removeItem: async (key) => {
      await wait();
      texts.delete(key);
    },
  };
}

const open = new Map<string, string>();
const secure = new Map<string, string>();
/**
 * Makes new storages with the full delay around the same maps, so the texts survive a second call
 * within a test.
 */
const install = () =>
  installModules({ KeyValueStorage: slowStorage(open), SecureStorage: slowStorage(secure) });
// The storages must be in place before the manager loads. A static import would be evaluated
// before this call, hence the dynamic one below.
install();
const { StorageManager: storage } = await import('.');

// The maps are emptied, not replaced, since the storages hold on to them. Installing again undoes
// what a test put in their place.
beforeEach(() => {
  open.clear();
  secure.clear();
  install();
});

test('a sign-in that follows a sign-out stays', async () => {
  const result = { accessToken: 'new', sessionKey: 'key', user: { userId: '42' } } as AuthResult;
  // This result has no user, which the form of the setting requires.
  open.set('as_auth_result', '{"accessToken":"old"}');

  storage.clearDiskCache();
  // Asked after the sign-out but before the new sign-in, these must not see the new token even
  // though they are awaited later.
  const cleared = [storage.getAccessToken(), storage.getUserPreference()];
  await expect(storage.getAuthResult()).rejects.toThrow();
  await Promise.all([storage.saveAccessToken('new'), storage.saveAuthResult(result)]);

  expect(await Promise.all(cleared)).toEqual(['', '{}']);
  expect(await storage.getAccessToken()).toBe('new');
  expect(await storage.getAuthResult()).toEqual(result);
  expect([open.has('access_token'), open.has('as_auth_result')]).toEqual([false, false]);
});

describe('a sign-in that the device does not let go of', () => {
  // Only changes are refused; reading still works, so the old token remains visible in the
  // storage.
  const refuse = async () => Promise.reject(new Error('locked'));
  const onToast = vi.fn();
  // Registered once for the whole group, so the calls are cleared before each test.
  EventBus.default.addListener('ui:show_toast', onToast);

  beforeEach(async () => {
    // Must come before the sign-out, so that the delays it starts run on the fake clock.
    vi.useFakeTimers();
    vi.spyOn(console, 'error').mockImplementation(() => {});
    onToast.mockClear();
    secure.set('access_token', 'old');
    installModules({
      SecureStorage: { ...slowStorage(secure), setItem: refuse, removeItem: refuse },
    });
    storage.clearDiskCache();
    await vi.advanceTimersByTimeAsync(20_000);
  });
  afterEach(() => {
    vi.useRealTimers();
    vi.restoreAllMocks();
  });

  test('counts as gone, is told, and goes as soon as it can', async () => {
    expect(await storage.getAccessToken()).toBe('');
    // One message only, although twenty seconds have passed since the sign-out.
    expect(onToast).toHaveBeenCalledOnce();
    expect(secure.get('access_token')).toBe('old');
    // From here on the storage accepts changes, and the removal has to happen without another call
    // to the manager.
    install();
    await vi.advanceTimersByTimeAsync(6000);
    expect(secure.size).toBe(0);
  });

  test('gives way to the next one', async () => {
    install();
    // Awaiting this would hang, as its delay ends only when the fake clock is advanced below.
    storage.saveAccessToken('new');
    await vi.advanceTimersByTimeAsync(20_000);
    expect(secure.get('access_token')).toBe('new');
  });
});

test('a token that an earlier version left in the open moves into the protected storage', async () => {
  open.set('access_token', 'old');
  expect(await storage.getAccessToken()).toBe('old');
  // Checked right after the read, which therefore has to include the move.
  expect([secure.get('access_token'), open.has('access_token')]).toEqual(['old', false]);
});

test('changes of view types come on top of what is stored, read or not', async () => {
  open.set('setting_channel_view_type', '{"42":{"a":"list"},"7":{"a":"grid"}}');
  // Starts reading the stored types without waiting, so the next change is made while memory is
  // still empty.
  const reading = storage.getUserDefaultViewType('8');
  storage.saveUserChannelViewType('42', 'b', 'list');
  expect(storage.userChannelViewType).toEqual({ 42: { b: 'list' } });

  await reading;
  storage.saveUserChannelViewType('42', 'a', 'grid');
  const all = { 42: { a: 'grid', b: 'list' }, 7: { a: 'grid' } };
  // User 8 gets an empty entry in memory through the reading, but `all`, which is expected in the
  // storage, has none.
  expect(storage.userChannelViewType).toEqual({ ...all, 8: {} });
  await vi.waitFor(() =>
    expect(JSON.parse(open.get('setting_channel_view_type') ?? '')).toEqual(all),
  );
});

test('what is missing or unreadable reads as the default, and no log quotes it', async () => {
  const errors = vi.spyOn(console, 'error').mockImplementation(() => {});
  const reads = () =>
    Promise.all([
      storage.getDeviceToken(),
      storage.getTeams('42'),
      storage.getPensStyle(),
      storage.getUserSettingColorFormat('42'),
      storage.getShowLaserState(),
      storage.getDeviceTokenAutoLogin(),
      storage.getSmartGuideToggle('board'),
      storage.getSkipNameBoardIds(),
    ]);
  // In the order of the calls above. The smart guide is true for a board without an entry, though
  // the stored map defaults to an empty one.
  const defaults = ['', [], null, 'hex', true, false, true, []];
  expect(await reads()).toEqual(defaults);
  expect(await storage.getUserPreference()).toBeNull();
  expect(errors).not.toHaveBeenCalled();

  open.set('as_teams42', '{}');
  open.set('setting_pens_style', 'huge');
  open.set('user_setting_color_format42', 'cmyk');
  open.set('setting_show_laser', 'perhaps');
  open.set('device_token_auto_login', 'perhaps');
  open.set('board_setting_smart_guide', '{"board":fals');
  open.set('user_canvas_skip_rename_board_ids', '');
  // Broken off in mid-text, so parsing fails. The error must name the key, and the log must not
  // repeat the content.
  secure.set('as_auth_result', '{"accessToken":"secret');
  expect(await reads()).toEqual(defaults);
  await expect(storage.getAuthResult()).rejects.toThrow('as_auth_result');
  expect(errors.mock.calls.join()).not.toContain('secret');

  // Now the reading itself fails, which has to lead to the same defaults as missing texts.
  const broken = { getItem: () => Promise.reject(new Error('full')) };
  installModules({ KeyValueStorage: broken, SecureStorage: broken });
  expect(await reads()).toEqual(defaults);
  expect(await storage.getUserPreference()).toBe('{}');
  await expect(storage.saveAccessToken('token')).rejects.toThrow();
});

test('the e-mail cache keeps ten users and forgets the one who shared longest ago', async () => {
  // The clock shows the number of open entries, so it rises as new users are stored and gives them
  // increasing times.
  vi.spyOn(Date, 'now').mockImplementation(() => open.size);
  open.set('cache-emails', 'all@harbour.example');
  for (let user = 0; user < 10; user++) storage.saveCacheEmails(`user${user}`, `${user}@a.example`);
  // Waits for the ten saves, because the cache handles its work in turn.
  await storage.getCacheEmail('');
  // Makes user0 recent again. So user10 pushes out user1, and user1 on coming back pushes out
  // user2, who then gets the shared addresses.
  storage.saveCacheEmails('user0', 'again@a.example');
  storage.saveCacheEmails('user10', '10@a.example');
  storage.saveCacheEmails('user1', 'back@a.example');

  expect(await storage.getCacheEmail('user0')).toBe('again@a.example');
  expect(await storage.getCacheEmail('user1')).toBe('back@a.example');
  expect(await storage.getCacheEmail('user2')).toBe('all@harbour.example');
  expect(JSON.parse(open.get('cache_email_user') ?? '')).toHaveLength(10);
});
