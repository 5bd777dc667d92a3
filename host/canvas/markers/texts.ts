import { inLanguage } from '../../in-language';

const english = {
  comment: 'Comment',
  newComment: 'New comment',
  newSticker: 'New sticker',
  unread: 'unread',
  resolved: 'resolved',
  from: 'from',
  deleteSticker: 'Delete sticker',
};

const chinese: typeof english = {
  comment: '评论',
  newComment: '新评论',
  newSticker: '新贴纸',
  unread: '未读',
  resolved: '已解决',
  from: '来自',
  deleteSticker: '删除贴纸',
};

/** The markers' own words, in the language of the device. */
export const texts = () => inLanguage(english, chinese);
