import { T } from '../../i18n';
import { DoubleConfirm, showDialog } from '../../kit';

/** Answers whether the user signs in although the service lacks some of what was drawn. */
export const confirmDelay = (): Promise<boolean> =>
  new Promise((resolve) => {
    let isAgreed = false;
    showDialog(
      ({ hide }) => (
        <DoubleConfirm
          title={T('login-unsaved-title')}
          info={T('login-unsaved-info')}
          positiveText={T('login-unsaved-go-on')}
          positiveCallback={() => {
            isAgreed = true;
          }}
          negativeText={T('default-cancel')}
          onRequestClose={hide}
        />
      ),
      { onVisibleListener: (isVisible) => !isVisible && resolve(isAgreed) },
    );
  });
