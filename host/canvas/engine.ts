import { isDark, type PageChange, type Rect } from '#drawing';
import type { CanvasFrame, PageEffect, PageEffectDirection } from '#native/canvas/module';
import type { CanvasViewSettings } from '#native/canvas/view';
import { note } from '../log';
import { backgroundOf } from './background';
import type { EditedPage } from './editing/edited-page';
import { EditedPages } from './editing/edited-pages';
import { Guests } from './guests/guests';
import { ImageImport } from './images/image-import';
import { shareClipboard } from './keyboard/clipboard';
import { listenToKeys } from './keyboard/keys';
import { Markers } from './markers/markers';
import { Outlook } from './markers/outlook';
import { textOfMessage } from './message-text';
import { PagePictures } from './page-pictures';
import { PageReports } from './page-reports';
import { turnPage } from './page-turn';
import { type OpenPage, type Pages, showNotice } from './pages';
import { SelectionMenu } from './selection/menu/selection-menu';
import { CanvasSettings } from './settings';
import { ShownPage } from './shown-page';
import { Stage } from './stage';
import {
  chooseTool,
  eraserCursor,
  Link,
  onlyMoves,
  placesMarkers,
  selects,
  type Tool,
  type Touch,
  Touches,
} from './tools';
import { ViewEvents } from './view-events';

export interface PageRequest {
  readonly pageId: string;
  readonly boardId: string;
  readonly effect: PageEffect;
  readonly direction: PageEffectDirection;
  /** The part of the page that is to be seen first; empty where none was chosen. */
  readonly landing: Rect;
}

const FIRST_LOOK: CanvasViewSettings = {
  canvasMode: 'kPan',
  canvasBackgroundColor: '#FFFFFF',
  canvasBackgroundGrid: 'kNone',
  guestId: '',
};

/** In milliseconds. The application shows the zoom and tells the others: it need not know each frame. */
const VIEWPORT_PAUSE = 100;

/** The one canvas of the process, behind both its module and its view. */
export class CanvasEngine {
  readonly events = new ViewEvents();
  readonly settings = new CanvasSettings();
  readonly menu = new SelectionMenu();
  readonly markers = new Markers((name, ...event) => this.events.send(name, ...event));
  readonly outlook = new Outlook();
  readonly guests = new Guests();
  readonly images = new ImageImport({ events: this.events, desk: () => this.editable });
  readonly pages: Pages;
  readonly #stage = new Stage({
    moved: () => this.#followCamera(),
    resized: () => this.#followSize(),
  });
  readonly #touches = new Touches(this.#stage.element, this.#stage.viewport, {
    choose: (touch) => this.#choose(touch),
    working: (drawing) => {
      if (!drawing) this.#followHand();
      this.events.send('onDrawing', { drawing });
    },
    touched: () => {
      if (!placesMarkers(this.#look.canvasMode)) this.markers.leave();
    },
    moved: () => this.#stopBeingLed(),
  });
  readonly #reports = new PageReports(this.events);
  readonly #pictures = new PagePictures({
    painter: this.#stage.painter,
    events: this.events,
    background: (page) => this.#backgroundOf(page),
  });
  readonly #edited: EditedPages;
  #look = FIRST_LOOK;
  /** What the application wants to see, be it loaded or not. */
  #request: PageRequest | undefined;
  #shown: ShownPage | undefined;
  /** Brings the camera to its place as soon as the view has a size. */
  #landing: (() => void) | undefined;
  #isViewportTold = true;
  /** The user took another tool in the middle of a stroke. */
  #isToolNew = false;

  constructor(pages: Pages) {
    this.pages = pages;
    this.#edited = new EditedPages(pages, {
      historyChanged: (page) => {
        if (page === this.#shown?.page) this.#reports.tellHistory(page);
      },
      layerRefused: (layer) =>
        this.events.send('onEditOnLayerFailure', { layer: textOfMessage(layer) }),
    });
    pages.onPictureSent = (address, picture) => this.#stage.painter.keepImage(address, picture);
    this.#stage.painter.onLateImages = () => {
      if (this.#shown) this.#pictures.follow(this.#shown.page);
    };
    const desk = () => (this.#stage.isCovered ? undefined : this.editable);
    // Nothing may be undone or deleted that is just being moved.
    listenToKeys({ desk: () => (this.#touches.isBusy ? undefined : desk()) });
    document.addEventListener('visibilitychange', () => {
      // The application may not come back.
      if (document.hidden) this.#shown?.texts.keep();
    });
    shareClipboard({ desk, images: this.images });
    pages.onBackgroundChanged = (changed) => {
      // By now another board may be open, and its background in view.
      const isOpen = ({ boardId }: OpenPage) => boardId === this.#request?.boardId;
      this.#pictures.renew(changed.filter(isOpen));
    };
  }

  /** The page on show. */
  get shown(): ShownPage | undefined {
    return this.#shown;
  }

  /** The same if its user may change it. */
  get editable(): ShownPage | undefined {
    return this.#look.editable && !this.#isChoosing ? this.#shown : undefined;
  }

  /** Puts the canvas into a view, until the function is called that this gives back. */
  enter(place: HTMLElement): () => void {
    const leave = this.#stage.enter(place);
    // A view that comes after its page must hear of it, too.
    if (this.#shown) this.#tellLoaded();
    return () => {
      leave();
      this.events.handlers = {};
      this.settings.forgetTools();
    };
  }

  /** Else the next move of the guest who is followed would tear the page out of the user's hand. */
  #stopBeingLed() {
    if (!this.#look.isFollowing || this.#look.isFollowPause) return;
    // The application lets nobody be led who draws.
    this.events.send('onDrawing', { drawing: true });
    this.events.send('onDrawing', { drawing: false });
  }

  set look(look: CanvasViewSettings) {
    const { canvasMode: mode, editable = false } = look;
    const isSame = mode === this.#look.canvasMode && editable === (this.#look.editable ?? false);
    this.#look = look;
    const shownMode = editable || placesMarkers(mode) ? mode : 'kPan';
    const { element } = this.#stage;
    element.dataset.mode = shownMode;
    element.style.cursor = shownMode === 'kEraser' ? eraserCursor(look.eraserSize ?? 20) : '';
    this.#paintBackground();
    if (isSame) return;
    this.#isToolNew = true;
    // What was begun is also ended with its own tool, as long as it may be.
    if (editable && this.#touches.isBusy) return;
    this.#touches.cancel();
    this.#followHand();
  }

  showPage(request: PageRequest): void {
    const former = this.#request;
    this.#request = request;
    const isSameBoard = former?.boardId === request.boardId;
    if (isSameBoard && former.pageId === request.pageId) {
      // Otherwise it will be told when it is loaded.
      if (this.#shown) this.#tellLoaded();
      return;
    }
    this.#leavePage();
    if (!isSameBoard) {
      this.#stage.painter.wipe();
      this.#paintBackground();
    }
    if (request.pageId) this.#open(request).catch(note('canvas'));
    else this.#stage.painter.show(undefined);
  }

  /** Ends what would be in the way of a touch elsewhere. */
  closeText(): void {
    this.#shown?.texts.close();
    this.menu.close();
  }

  setBounds(...bounds: Parameters<CanvasSettings['setBounds']>): void {
    this.settings.setBounds(...bounds);
    this.#paintBackground();
  }

  setClearPart(part: Rect): void {
    this.settings.clear = part;
    this.#followSize();
  }

  /** While the user chooses a view for this frame, there is nothing but the page, and it only moves. */
  setPendingFrame(frameId: string | undefined): void {
    this.#touches.cancel();
    this.closeText();
    if (frameId !== undefined) this.markers.leave();
    this.settings.pendingFrame = frameId;
    this.#stage.element.toggleAttribute('data-choosing', frameId !== undefined);
  }

  /** Answers with the view that the user has chosen. */
  tellChosenView(): void {
    const { pendingFrame: frameId = '' } = this.settings;
    this.setPendingFrame(undefined);
    this.events.send('onSetView', { frameId, ...this.#stage.viewport.seenClearly });
  }

  tellLayers(): void {
    if (this.#shown) this.#reports.tellLayers(this.#shown.page);
  }

  /** Colours and forms of new objects have changed, and those that the menu offers. */
  followToolbar(): void {
    if (this.editable) this.menu.followPalette(this.editable);
  }

  /** The user may turn to these pages next. */
  async prepare(pageIds: readonly string[]): Promise<void> {
    const { boardId } = this.#request ?? {};
    if (!boardId) return;
    for (const pageId of pageIds) {
      // It would take the place of the board that is open by then.
      if (this.#request?.boardId !== boardId) return;
      await this.pages.open({ boardId, source: this.settings.source }, pageId);
    }
  }

  async tellFrames(pageId: string, frames: readonly CanvasFrame[]): Promise<void> {
    const { boardId } = this.#request ?? {};
    if (!boardId || frames.length === 0) return;
    const page = await this.pages.open({ boardId, source: this.settings.source }, pageId);
    await this.#pictures.tellFrames(page, frames);
  }

  async #open(request: PageRequest) {
    const { boardId, pageId } = request;
    const page = await this.#edited.open({ boardId, source: this.settings.source }, pageId);
    const wanted = this.#request;
    if (this.#shown || wanted?.pageId !== pageId || wanted.boardId !== boardId) return;
    this.#show(page, wanted);
  }

  #show(page: EditedPage, { landing, effect, direction }: PageRequest) {
    const shown = new ShownPage(page, {
      stage: this.#stage,
      settings: this.settings,
      markers: this.markers,
      guests: this.guests,
      look: () => this.#look,
      changed: (change) => this.#followPage(page, change),
      selectionChanged: () => this.#followSelection(),
      typing: (drawing) => {
        this.events.send('onDrawing', { drawing });
        this.#followSelection();
      },
    });
    this.#shown = shown;
    this.markers.enter(page.page);
    this.#paintBackground();
    this.#landing = () => shown.land(landing);
    this.#followSize();
    this.#pictures.follow(page);
    this.#tellLoaded();
    void this.#turnTo(shown, effect, direction);
  }

  async #turnTo(page: ShownPage, effect: PageEffect, direction: PageEffectDirection) {
    await this.#stage.painter.laid();
    if (page === this.#shown) turnPage(this.#stage.ground, effect, direction);
  }

  #leavePage() {
    this.#touches.cancel();
    this.images.clear();
    this.#shown?.close();
    // After that, as what was being typed comes upon the page only now.
    this.#pictures.leave();
    this.#shown = undefined;
    this.markers.leavePage();
    this.guests.leavePage();
    this.#followSelection();
  }

  /** The application takes the last of these for a word on the page that is active by then. */
  #tellLoaded() {
    const { shown } = this;
    if (!shown) return;
    this.#reports.tellAll(shown.page);
    this.#tellViewport();
    queueMicrotask(() => {
      if (shown === this.#shown) this.events.handlers.onPageLoaded?.();
    });
  }

  get #isChoosing(): boolean {
    return this.settings.pendingFrame !== undefined;
  }

  /** Several people may have deleted all pages at once. */
  get #isWithoutPage(): boolean {
    return (
      this.#request?.pageId === '' && this.#request.boardId !== '' && this.#look.editable === true
    );
  }

  #choose(touch: Touch): Tool | undefined {
    if (this.#isChoosing) return undefined;
    this.#shown?.page.history.finish();
    if (touch.isPencil && this.editable) this.settings.takeUpPencil();
    const isMarking = placesMarkers(this.#look.canvasMode) && !touch.isEraser;
    const desk = isMarking ? this.#shown : this.editable;
    const isReading = !desk || (onlyMoves(this.#look.canvasMode) && !touch.isEraser);
    if (!isReading) return chooseTool(desk, touch);
    if (this.#isWithoutPage && !onlyMoves(this.#look.canvasMode)) showNotice('noPage');
    return this.#shown && new Link(this.#shown, (url) => this.events.send('onOpenUrl', { url }));
  }

  #followPage(page: EditedPage, change: PageChange) {
    if (change.layers) this.#reports.tellLayers(page);
    if (change.background) this.#paintBackground();
    this.#reports.tellEmptiness(page);
    this.markers.pageChanged(change, page.history.isAtWork);
    this.#pictures.follow(page, change);
  }

  /** Nothing is being drawn now. */
  #followHand() {
    const { canvasMode: mode, editable } = this.#look;
    if (this.#isToolNew) {
      this.#isToolNew = false;
      if (!placesMarkers(mode)) this.markers.cleanPending();
      this.#shown?.texts.close();
      if (!editable || !selects(mode)) this.#shown?.selection.clear();
    }
    this.#followSelection();
  }

  #followSelection() {
    this.#stage.selection.show(this.#shown);
    this.menu.open(this.editable);
  }

  #followCamera() {
    this.#tellOutlook();
    this.#stage.selection.show(this.#shown);
    this.#shown?.texts.look();
    if (this.#shown) this.menu.wait(this.#shown);
    if (!this.#isViewportTold) return;
    this.#isViewportTold = false;
    setTimeout(() => {
      this.#isViewportTold = true;
      this.#tellViewport();
    }, VIEWPORT_PAUSE);
  }

  #followSize() {
    if (!this.#stage.hasSize) return;
    this.#stage.clear = this.settings.clear;
    this.#tellOutlook();
    const land = this.#landing;
    this.#landing = undefined;
    land?.();
  }

  #tellOutlook() {
    const { viewport, corner } = this.#stage;
    this.outlook.look({ camera: viewport.camera, corner, clear: this.settings.clear });
  }

  #tellViewport() {
    const { seenClearly, camera } = this.#stage.viewport;
    if (this.#shown) {
      this.events.send('onCanvasViewPortChanged', { ...seenClearly, zoomScale: camera.zoom });
    }
  }

  #paintBackground() {
    const background = this.#backgroundOf(this.#shown?.page.page);
    this.#stage.painter.background(background);
    this.#stage.element.style.backgroundColor = background.color;
    this.#stage.element.dataset.theme = isDark(background.color) ? 'kDark' : 'kDefault';
  }

  #backgroundOf(page: OpenPage | undefined) {
    return backgroundOf(page?.content, this.#look, this.settings.bounds);
  }
}
