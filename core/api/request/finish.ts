/**
 * For replies of which only the status counts: a browser keeps the connection, and memory for the rest,
 * until the body has been read.
 */
export function finish<Reply extends Response>(reply: Reply): Reply {
  reply.text().catch(() => {});
  return reply;
}
