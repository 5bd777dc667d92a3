/*
 * Builds a control's accessible name from its event key in the language that `inLanguage` picks;
 * an unknown key is used as it stands. `tapItem` with the item "Page 2" gives "Choose: Page 2" in
 * English.
 */
import { inLanguage } from '../../in-language';

const english = {
  tapItem: 'Choose',
  tapMenu: 'Menu',
  tapEffect: 'Transition',
  addItem: 'Add',
  toggleLock: 'Lock',
  toggleVisible: 'Visibility',
};

const chinese: typeof english = {
  tapItem: '选择',
  tapMenu: '菜单',
  tapEffect: '过渡效果',
  addItem: '添加',
  toggleLock: '锁定',
  toggleVisible: '可见性',
};

/** What screen readers say of a control that has no text. */
export function labelOf(event: string, itemName?: string): string {
  const labels = inLanguage(english, chinese);
  const label = event in labels ? labels[event as keyof typeof labels] : event;
  return itemName ? `${label}: ${itemName}` : label;
}
