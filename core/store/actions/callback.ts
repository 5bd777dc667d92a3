/** What a workflow tells its caller when it ends. */
export type ActionCallbackResult<Data = undefined> =
  | ([Data] extends [undefined]
      ? { errMsg: 'success'; data?: undefined }
      : { errMsg: 'success'; data: Data })
  | ActionFailure;

export interface ActionFailure {
  errMsg: 'failed';
  /** The error that ended the work, or a text that names the reason. */
  data?: unknown;
  errData?: unknown;
}

export type ActionCallback<Data = undefined> = (result: ActionCallbackResult<Data>) => void;
