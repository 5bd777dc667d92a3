import { inLanguage } from '../../../in-language';

/** The colours with which every palette begins. */
const names: Readonly<Record<string, readonly [english: string, chinese: string]>> = {
  '#E84838': ['Red', '红色'],
  '#1586F8': ['Blue', '蓝色'],
  '#6458EC': ['Violet', '蓝紫色'],
  '#28A854': ['Green', '绿色'],
  '#FCBD1B': ['Yellow', '黄色'],
  '#FFCBC6': ['Light red', '浅红色'],
  '#A6D2FF': ['Light blue', '浅蓝色'],
  '#C5BFFF': ['Light violet', '浅蓝紫色'],
  '#AAF1C2': ['Light green', '浅绿色'],
  '#FFE297': ['Light yellow', '浅黄色'],
  '#090909': ['Black', '黑色'],
  '#4B4E54': ['Dark gray', '深灰色'],
  '#7D8289': ['Gray', '灰色'],
  '#C3C6CA': ['Light gray', '浅灰色'],
  '#FFFFFF': ['White', '白色'],
};

/** What a colour is called for those who listen; one that its user has mixed, by its code. */
export function nameOfColor(hex: string): string {
  const code = hex.toUpperCase();
  return names[code] ? inLanguage(...names[code]) : code;
}
