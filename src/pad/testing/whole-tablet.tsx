import 'fake-indexeddb/auto';
import { Blob } from 'node:buffer';
import {
  act,
  cleanup,
  fireEvent,
  render,
  renderHook,
  screen,
  waitFor,
} from '@testing-library/react';
import type { PropsWithChildren, ReactNode } from 'react';
import { Provider } from 'react-redux';
import { vi } from 'vitest';
import { type BoardInfo, type BoardSource, buildSettings, type DriveSource } from '#core';
import { startClient } from '#core/testing/client';
import { WebSocket } from '#core/testing/web-socket';
import { withDetours } from '../../../host/network/detours';
import { detoursTo } from '../../../scripts/settings';
import type { RunningService } from '../../../service';
import { cookieFetch } from '../../../service/testing/cookie-fetch';

interface Start {
  service: RunningService;
  email: string;
  /** What it keeps lies under its name, and outlives the application. */
  device: string;
  /** Where the boards are that the home lists. */
  source: BoardSource;
}

/**
 * A tablet with its workflows, its database and the live session, on which a test draws the views that
 * it needs. Each start has all modules for itself: what wasn't stored is forgotten.
 */
export async function startWholeTablet({ service, email, device, source }: Start) {
  const consent = new Consent();
  const network = countRequests(withDetours(cookieFetch(), detoursTo(buildSettings, service.url)));
  const connect = () => {
    vi.stubGlobal('fetch', network.send);
    vi.stubGlobal('WebSocket', WebSocket);
    // What is sent must be the platform's own.
    vi.stubGlobal('Blob', Blob);
  };
  connect();
  const client = await startClient(service, email, { hasWorkflows: true });
  const { store } = client;
  const modules = await installDevice(device);
  await (await import('../i18n/testing')).loadTexts();
  connect();

  const core = await import('#core');
  core.appManager.setApp(core.Apps.PAD);
  core.setIsDataCenterOn(true);
  core.netDriveApi.init(store.dispatch);
  (await import('../data/change-user')).changeUser(client.user.userId);
  store.subscribe(() => {
    const { oAuthUrl, callback } = store.getState().ui.netDriveAuthModalInfo;
    if (!oAuthUrl) return;
    store.dispatch(core.actions.ui.setNetDriveAuthModalInfo(false));
    void consent
      .answer(oAuthUrl)
      .then((data) =>
        callback?.(data ? { errMsg: 'success', data } : { errMsg: 'failed', errData: 'cancel' }),
      );
  });
  store.dispatch(core.actions.ui.setNetStatus(core.NetStatuses.Valid));

  const unsaved = new Set<string>();
  core.EventBus.default.addListener('board_sync_state', (state, boardId) => {
    if (state === 'done') unsaved.delete(boardId);
    else unsaved.add(boardId);
  });

  const wrapper = ({ children }: PropsWithChildren) => (
    <Provider store={store}>{children}</Provider>
  );
  const { ModalContainer } = await import('../root/modal-container');
  const { DriveBoardEvents } = await import('../canvas/screen/drive-board-events');
  const { useUpdateSourceHandler } = await import('../boards/sources/update-source');
  const { updateSourceHandler } = renderHook(useUpdateSourceHandler, { wrapper }).result.current;
  await act(() => updateSourceHandler(source));

  /** Until all has been answered that follows from what was done. */
  const rest = () => act(network.rest);
  await rest();

  return {
    core,
    ...modules,
    store,
    dispatch: store.dispatch,
    consent,
    choosePlace: (chosen: BoardSource) => act(() => updateSourceHandler(chosen)),
    get state() {
      return store.getState();
    },
    /** What a view gets from an accessor. */
    use: <Value,>(useAccessor: () => Value): Value =>
      renderHook(useAccessor, { wrapper }).result.current,
    rest,
    /** Connects another account of a drive in place of the one before, and lists its boards. */
    async changeAccount(provider: DriveSource, chosen: string) {
      consent.account = chosen;
      const disconnect = (onEnd: () => void) =>
        store.dispatch(core.actions.source.sagaDisconnectSource(provider, onEnd));
      await act(() => new Promise<void>((resolve) => void disconnect(resolve)));
      await act(() => updateSourceHandler(provider));
      await rest();
    },
    /** Until drives have the boards, too. */
    async save() {
      await rest();
      await vi.waitUntil(() => unsaved.size === 0, { timeout: 60_000 });
    },
    /** Draws this in place of what was there, and the dialogs that can follow from it. */
    show(view: ReactNode) {
      cleanup();
      render(
        <>
          <DriveBoardEvents />
          {view}
          <ModalContainer />
        </>,
        { wrapper },
      );
    },
    async open(board: BoardInfo) {
      await act(async () => void store.dispatch(core.actions.channel.setActiveBoard(board)));
      await rest();
    },
    stop() {
      cleanup();
      client.stop();
    },
  };
}

export type WholeTablet = Awaited<ReturnType<typeof startWholeTablet>>;

async function installDevice(name: string) {
  const { installModules, installViews } = await import('../../../host/testing');
  const { offlineModule } = await import('../../../host/offline');
  const { BoardDatabase } = await import('../../../host/offline/board-database');
  const { FileStore } = await import('../../../host/files/file-store');
  const { fileSystem } = await import('../../../host/files/file-system');
  const { fileTransfer } = await import('../../../host/files/file-transfer');
  (await import('./tablet')).installTablet();
  installViews({ WebPageView: () => null });
  const files = await FileStore.open(name);
  installModules({
    FileSystem: fileSystem(files),
    FileTransfer: fileTransfer(files),
    OfflineModule: offlineModule(new BoardDatabase(name), files),
  });
  return { files, installModules };
}

/** Milliseconds. Taps on what has just come don't count any sooner, either. */
const QUIET = 450;

function countRequests(fetch: typeof globalThis.fetch) {
  let open = 0;
  let lastEnd = 0;
  return {
    send: async (...request: Parameters<typeof fetch>) => {
      open += 1;
      try {
        return await fetch(...request);
      } finally {
        open -= 1;
        lastEnd = Date.now();
      }
    },
    rest() {
      lastEnd = Date.now();
      const hasRested = () => open === 0 && Date.now() - lastEnd > QUIET;
      return vi.waitUntil(hasRested, { timeout: 20_000 });
    },
  };
}

/** What the user does on the pages that ask for consent. */
class Consent {
  /** The first one that the drive offers, unless a test names another. */
  account = '';
  isRefused = false;
  pages = 0;

  async answer(oAuthUrl: string): Promise<string> {
    this.pages += 1;
    if (this.isRefused) return '';
    const headers = { accept: 'application/json' };
    const body = new URLSearchParams({ account: this.account });
    const reply = await fetch(oAuthUrl, { method: 'POST', headers, body });
    const { link } = await reply.json();
    return new URL(link).searchParams.get('token') ?? '';
  }
}

const controlsCalled = (name: string) =>
  ['button', 'menuitem', 'tab'].flatMap((role) => screen.queryAllByRole(role, { name }));

export const isOffered = (name: string): boolean => controlsCalled(name).length > 0;

/** One after the other, each as soon as it is there. What was opened last lies on top. */
export async function press(...names: string[]): Promise<void> {
  for (const name of names) {
    const control = await waitFor(() => {
      const found = controlsCalled(name).at(-1);
      if (!found) throw new Error(`Nothing is called "${name}".`);
      return found;
    });
    await act(async () => void fireEvent.click(control));
  }
}

export async function type(text: string): Promise<void> {
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: text } });
}
