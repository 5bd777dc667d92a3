import type { AuthState } from '../../store/slices/auth';
import type { AppState } from '../../store/state';
import { StateController } from './controller';

type Props = Pick<AuthState, 'result'>;

/** Keeps who is signed in; nothing follows from it yet. */
export class AuthPropsController extends StateController<Props> {
  protected readonly defaults: Props = { result: null };

  protected mapProps({ auth: { result } }: AppState): Props {
    return { result };
  }

  protected act(): void {}
}
