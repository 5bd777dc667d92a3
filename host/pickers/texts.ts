/*
 * Holds the words that the pickers show, in English and Chinese, and gives one set of them. The
 * language is looked up at each call, so callers ask when they need the words and keep no set for
 * later.
 */
import { inLanguage } from '../in-language';

/**
 * These keys are the ones that the other language must have, so a new text goes into both sets.
 */
const english = {
  photos: 'Photos',
  camera: 'Camera',
  deviceFiles: 'Files',
  files: 'Files of the application',
  noFiles: 'There are none now.',
  noCamera: 'There is no camera here. Take one of these pictures in its place.',
  ownFiles: 'Your own files',
  cancel: 'Cancel',
  add: 'Add',
  takePhoto: 'Take photo',
  retake: 'Retake',
  usePhoto: 'Use photo',
  unreadable: 'This picture cannot be read.',
  share: 'Share',
  saveFile: 'Save to this computer',
  copyLink: 'Copy link',
  otherCodes: 'Or take a code from a picture, or type its text.',
  noCameraForCodes: 'There is no camera here. Take a code from a picture, or type its text.',
  noCode: 'There is no code in this picture.',
  codePicture: 'Choose a picture of a code',
  codeText: 'Text of the code',
  readCode: 'Read',
};

/**
 * Typed after the English set: a missing or misspelled key fails the type check, while the values
 * may be any strings.
 */
const chinese: typeof english = {
  photos: '照片',
  camera: '相机',
  deviceFiles: '文件',
  files: '应用的文件',
  noFiles: '目前没有文件。',
  noCamera: '此处没有相机。请改选一张图片。',
  ownFiles: '您自己的文件',
  cancel: '取消',
  add: '添加',
  takePhoto: '拍照',
  retake: '重拍',
  usePhoto: '使用照片',
  unreadable: '无法读取此图片。',
  share: '分享',
  saveFile: '保存到此电脑',
  copyLink: '复制链接',
  otherCodes: '也可以从图片中读取二维码，或输入其文本。',
  noCameraForCodes: '此处没有相机。请从图片中读取二维码，或输入其文本。',
  noCode: '此图片中没有二维码。',
  codePicture: '选择二维码图片',
  codeText: '二维码的文本',
  readCode: '读取',
};

/** The pickers' own words, in the language of the device. */
export const texts = () => inLanguage(english, chinese);
