import { sendEvent } from '../../events';
import { inLanguage } from '../../in-language';

const english = {
  refused: 'A change was not accepted and has been taken back.',
  pageDeleted: 'The page that you worked on was deleted.',
  tooLarge: 'This is too large for the board.',
  notStored: 'Your device has no room left: new changes may be lost when you close the app.',
  damaged: 'A part of this page is damaged. You see what could be saved.',
  noPage: 'This canvas has no page. Add one to go on.',
};

const chinese: typeof english = {
  refused: '一项更改未被接受，已撤销。',
  pageDeleted: '您正在编辑的页面已被删除。',
  tooLarge: '内容过大，无法放入画板。',
  notStored: '设备存储空间不足：关闭应用后，新的更改可能会丢失。',
  damaged: '此页面的部分内容已损坏，仅显示可恢复的内容。',
  noPage: '此画布没有页面，请先添加页面。',
};

export type Notice = keyof typeof english;

/** What goes wrong with many steps at once is one thing to the user. */
const PAUSE = 3000;
const told: { [Name in Notice]?: { readonly at: number; readonly written: readonly string[] } } =
  {};

/** Tells the user what went wrong with a page, and gives back what they have written there. */
export function showNotice(notice: Notice, words = ''): void {
  const at = Date.now();
  const former = told[notice];
  const isRepeated = former !== undefined && at - former.at < PAUSE;
  const known = isRepeated ? former.written : [];
  const isNews = words !== '' && !known.some((each) => each.includes(words));
  // What is typed comes in pieces, each with all that was there before.
  const written = isNews ? [...known.filter((each) => !words.includes(each)), words] : known;
  told[notice] = { at, written };
  if (isRepeated && !isNews) return;
  const type = inLanguage(english, chinese)[notice];
  sendEvent('showToast', { type, id: '', written: written.join('\n') });
}
