/**
 * An error whose message is sent to the client. If the end of a game is refused with status 400, the client doesn't
 * send it again.
 */
export class Refusal extends Error {
  constructor(
    readonly status: number,
    message: string,
    /** Further fields of the reply. */
    readonly details: object = {},
  ) {
    super(message);
  }
}
