import type { AppDispatch } from '../../store/actions';
import type { AppState } from '../../store/state';

/** Acts on changes of the state that are no business of a reducer or a workflow. */
export interface Controller {
  onUpdate(dispatch: AppDispatch, state: AppState): void;
  reset(): void;
}

/** Compares what it watches with what it saw last. */
export abstract class StateController<Props extends object> implements Controller {
  /** What it has seen before it has seen anything. */
  protected abstract readonly defaults: Props;
  private seen?: Props;

  protected get props(): Props {
    return this.seen ?? this.defaults;
  }

  /** Actions that it dispatches bring it here again, inside this call and with the newer state. */
  onUpdate(dispatch: AppDispatch, state: AppState): void {
    const previous = this.props;
    const props = this.mapProps(state);
    this.seen = props;
    this.act(props, previous, dispatch);
  }

  reset(): void {
    this.seen = undefined;
  }

  protected abstract mapProps(state: AppState): Props;
  protected abstract act(props: Props, previous: Props, dispatch: AppDispatch): void;
}
