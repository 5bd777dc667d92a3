import { View, type ViewProps } from 'react-native';
import { LoadingSpinner } from './spinner';

export { LoadingSpinner as default } from './spinner';

export interface LoadingViewProps extends ViewProps {
  loading: boolean;
  width?: number;
}

/** The spinner until the content is there. The view's properties are those of the spinner's frame. */
export function LoadingViewOr({ loading, width, children, ...rest }: LoadingViewProps) {
  if (!loading) return children;
  return (
    <View {...rest}>
      <LoadingSpinner width={width} />
    </View>
  );
}

/** The content, and while it is loading the spinner too; a covering style puts it over the content. */
export function LoadingViewOver({ loading, width, children, ...rest }: LoadingViewProps) {
  return (
    <>
      {children}
      {loading && (
        <View {...rest}>
          <LoadingSpinner width={width} />
        </View>
      )}
    </>
  );
}
