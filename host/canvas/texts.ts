import { inLanguage } from '../in-language';

const english = {
  selection: 'Selection',
  addColor: 'Add a color',
  duplicate: 'Duplicate',
  saveImage: 'Save picture',
  delete: 'Delete',
  text: 'Text',
};

const chinese: typeof english = {
  selection: '所选内容',
  addColor: '添加颜色',
  duplicate: '复制一份',
  saveImage: '保存图片',
  delete: '删除',
  text: '文本',
};

/** The canvas's own words, in the language of the device. */
export const texts = () => inLanguage(english, chinese);
