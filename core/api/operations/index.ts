/*
 * Gathers the groups of operations into flat objects, one set for callers and one of variants,
 * each bound to the `api` passed in. `PlimApi` assigns both sets to itself, the variants last. The
 * types are derived from these functions, so an operation added to a group appears in them without
 * further work. Names have to be unique across the groups: a later spread silently replaces an
 * earlier function of the same name.
 */
import { prodServerConfig } from '../../base/server/server-config';
import { RequestFrame } from '../request/request-frame';
import { connectedAppOperations } from './accounts/connected-apps';
import { emailSignInOperations } from './accounts/email-sign-in';
import { impersonationOperations } from './accounts/impersonation';
import { providerSignInOperations } from './accounts/provider-sign-in';
import { sessionOperations } from './accounts/session';
import { teamOperations } from './accounts/teams';
import { userOperations } from './accounts/users';
import { annotationOperations } from './attachments/annotations';
import { commentOperations } from './attachments/comments';
import { frameOperations } from './attachments/frames';
import { boardChangeOperations } from './boards/board-changes';
import { boardCreationOperations } from './boards/board-creation';
import { boardFileOperations } from './boards/board-files';
import { boardListingOperations } from './boards/board-listing';
import { boardOpeningOperations } from './boards/board-opening';
import { boardSharingOperations } from './boards/board-sharing';
import { boardListOperations } from './boards/channel-lists';
import { workspaceBoardOperations } from './boards/workspace-boards';
import { fileOperations } from './files';
import { folderOperations } from './folders';
import { pageOperations } from './pages';
import { serviceOperations } from './service';
import { workspaceFolderOperations } from './workspace-folders';

/** Everything that callers ask of the service, whatever team it is for. */
export const operationsOf = (api: RequestFrame) => ({
  ...sessionOperations(api),
  ...emailSignInOperations(api),
  ...providerSignInOperations(api),
  ...impersonationOperations(api),
  ...userOperations(api),
  ...teamOperations(api),
  ...connectedAppOperations(api),
  ...serviceOperations(api),
  ...boardCreationOperations(api),
  ...boardListingOperations(api),
  ...boardChangeOperations(api),
  ...boardFileOperations(api),
  ...boardSharingOperations(api),
  ...boardOpeningOperations(api),
  ...folderOperations(api),
  ...pageOperations(api),
  ...fileOperations(api),
  ...frameOperations(api),
  ...commentOperations(api),
  ...annotationOperations(api),
});
export type Operations = ReturnType<typeof operationsOf>;
export type OperationName = keyof Operations;

/**
 * Types leave nothing behind at run time, so the names are read off a real object, built once on a
 * frame with empty state and options when the module loads. A group must therefore not send
 * requests or rely on a session while it is being put together, only when one of its operations is
 * called. The variants are not among these names.
 */
export const operationNames = Object.keys(
  operationsOf(new RequestFrame(prodServerConfig, {}, {})),
) as OperationName[];

/** What some of them turn to, by team and channel. */
export const variantsOf = (api: RequestFrame) => ({
  ...boardListOperations(api),
  ...workspaceBoardOperations(api),
  ...workspaceFolderOperations(api),
});
export type Variants = ReturnType<typeof variantsOf>;
