import { modalAlert } from '../alerts/modal-alert';
import { openBoardAlert } from '../boards/open-board-alert';
import { canvasPage } from '../canvas/canvas-page';
import { allCommentPage } from '../canvas/comments/list/all-comment-page';
import { commentThreadPage } from '../canvas/comments/thread/comment-thread-page';
import { debugPage } from '../developer/debug-page';
import { fetchHistoryPage } from '../developer/fetch-history-page';
import { selfInfoPage } from '../developer/self-info-page';
import { simpleObjectAlert } from '../developer/simple-object-alert';
import { homePage } from '../home';
import { joinBoardPage } from '../join/join-board-page';
import { scanPage } from '../join/scan-page';
import { aboutPlimPage } from '../menu/about-plim-page';
import { moreActionPage } from '../menu/more-action-page';
import type { PageRecord } from '../router';
import { emailLoginPage } from '../sign-in/email-login-page';
import { otherLoginPage } from '../sign-in/other-login-page';

/** All pages. The first one for signing in shows before anything else is known. */
export const routes: readonly PageRecord[] = [
  otherLoginPage,
  emailLoginPage,
  homePage,
  joinBoardPage,
  scanPage,
  canvasPage,
  allCommentPage,
  commentThreadPage,
  aboutPlimPage,
  moreActionPage,
  modalAlert,
  openBoardAlert,
  debugPage,
  fetchHistoryPage,
  selfInfoPage,
  simpleObjectAlert,
];
