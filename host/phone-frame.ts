import type { Device } from './device';

/** A page at least this wide would show a phone's interface as no phone does. */
const WIDEST_PHONE = 600;

/**
 * In a wide window the page of a phone shows itself once more in a frame of the phone's size.
 * Answers whether it does: then nothing else is to run in the outer page.
 */
export function showPhoneFrame({ name, screen }: Device): boolean {
  const isFramed = window.top !== window;
  if (!screen || isFramed || window.innerWidth <= WIDEST_PHONE) return false;
  const frame = document.createElement('iframe');
  frame.src = window.location.href;
  frame.title = name;
  frame.allow = 'clipboard-read; clipboard-write; camera';
  frame.style.cssText = `width: ${screen.width}px; height: ${screen.height}px;
    max-height: calc(100vh - 40px); margin: auto;
    border: 10px solid #222; border-radius: 40px; background: #fff`;
  document.body.style.cssText = 'margin: 0; min-height: 100vh; display: flex; background: #ddd';
  document.body.append(frame);
  return true;
}
