/*
 * Asks in a dialog of the page what the system would ask on a device, and answers with a random
 * authorization code and the name that was typed. The question is built here, while
 * showSystemDialog shows it, waits for its end and takes it out of the page. Only then is the
 * dialog's return value read: anything but an agreement becomes an error.
 */
import type { AppleCredential } from '#native/auth-tool';
import { showSystemDialog } from './system-dialog';

const english = {
  title: 'Sign in with Apple',
  about: 'This page asks in place of your device. The app gets a made-up account and this name:',
  name: 'Name',
  cancel: 'Cancel',
  confirm: 'Continue',
};

/**
 * Has the type of the English texts, so a text left out here doesn't compile.
 */
const chinese: typeof english = {
  title: '通过 Apple 登录',
  about: '此页面代替您的设备询问。应用将获得一个虚构的账号和以下姓名：',
  name: '姓名',
  cancel: '取消',
  confirm: '继续',
};

/**
 * The rules are nested under the dialog's id, as a style inside the dialog would otherwise apply
 * to the whole page.
 */
const STYLE = `
#apple-account {
  width: 320px; box-sizing: border-box; padding: 24px; border: 0; border-radius: 14px;
  color-scheme: light dark; background: Canvas; color: CanvasText; font: 15px/1.4 system-ui, sans-serif;
  &::backdrop { background: #0006; }
  h1 { margin: 0 0 8px; font-size: 17px; text-align: center; }
  p { margin: 0 0 16px; text-align: center; }
  input { width: 100%; box-sizing: border-box; margin: 0 0 16px; padding: 10px; font: inherit; }
  form { display: flex; flex-wrap: wrap; justify-content: space-between; }
  button { width: 48%; padding: 10px; border: 0; border-radius: 8px; font: inherit; cursor: pointer; }
  [type=submit] { background: CanvasText; color: Canvas; font-weight: 600; }
}`;

/** The system's question whether the application may have the user's account. */
export async function askForAppleAccount(language: string): Promise<AppleCredential> {
  const text = language === 'zh' ? chinese : english;
  const dialog = document.createElement('dialog');
  dialog.id = 'apple-account';
  dialog.setAttribute('aria-labelledby', 'apple-account-title');
  // A form with the method "dialog" closes the dialog when it is submitted, also by Enter, and
  // leaves the button's value, 'agreed', as the return value.
  dialog.innerHTML = `<style>${STYLE}</style>
<h1 id="apple-account-title">${text.title}</h1>
<p>${text.about}</p>
<form method="dialog">
<input name="name" value="Robin Appleyard" aria-label="${text.name}" autocomplete="off">
<button type="button">${text.cancel}</button>
<button type="submit" value="agreed">${text.confirm}</button>
</form>`;
  // The first button is the one that cancels. It closes without a value, so it never counts as
  // agreed.
  dialog.querySelector('button')?.addEventListener('click', () => dialog.close());
  await showSystemDialog(dialog);
  if (dialog.returnValue !== 'agreed') throw new Error('The sign-in with Apple was cancelled.');
  // The dialog has left the page by now but keeps its fields. A name of spaces becomes empty.
  const name = dialog.querySelector('input')?.value.trim() ?? '';
  return { authorizationCode: crypto.randomUUID(), name };
}
