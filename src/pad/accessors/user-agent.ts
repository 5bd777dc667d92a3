import { userAgentOf } from '#common/user-agent';

/** How the tablet names itself to the service. */
export const getUserAgent = (): string => userAgentOf('pad');
