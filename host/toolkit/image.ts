import { type ComponentType, createElement } from 'react';
import type { ImageSourcePropType } from 'react-native';
import { Image as WebImage, ImageBackground as WebImageBackground } from 'react-native-web';

let addressOfFile: (path: string) => string | undefined = () => undefined;

/** Where the browser finds the files of the application, whose paths it doesn't know. */
export function setFileAddresses(lookUp: typeof addressOfFile): void {
  addressOfFile = lookUp;
}

/** Where the browser finds a picture, be it a file of the application or not. */
export const addressOf = (uri: string) => addressOfFile(uri) ?? uri;

interface SourceProps {
  source?: unknown;
  src?: string;
}

function locatedSource({ source, src }: SourceProps): unknown {
  const given = src ?? source;
  if (typeof given === 'string') return addressOf(given);
  const hasUri = typeof given === 'object' && given && 'uri' in given;
  return hasUri && typeof given.uri === 'string' ? { ...given, uri: addressOf(given.uri) } : given;
}

/** The same view, which also shows the application's own files. */
export function showingFiles(view: unknown, displayName: string) {
  const View = view as ComponentType<SourceProps>;
  return Object.assign(
    ({ src, ...props }: SourceProps) =>
      createElement(View, { ...props, source: locatedSource({ src, ...props }) }),
    { displayName },
  );
}

export const ImageBackground = showingFiles(WebImageBackground, 'ImageBackground');

export const Image = Object.assign(showingFiles(WebImage, 'Image'), {
  getSize: (uri: string, onSize: (width: number, height: number) => void, onError?: () => void) =>
    WebImage.getSize(addressOf(uri), onSize, onError),
  prefetch: (uri: string) => WebImage.prefetch(addressOf(uri)),
  /** Packaged files have an address on the server that the page came from. */
  resolveAssetSource(source: ImageSourcePropType) {
    const resolved = WebImage.resolveAssetSource(source);
    return { ...resolved, uri: new URL(resolved.uri, document.baseURI).href };
  },
});
