import { StyleSheet as WebStyleSheet } from 'react-native-web';

type Styles = Parameters<typeof WebStyleSheet.create>[0];

/**
 * Makes each style when it is first asked for. Browsers take their time over the rules for them, and
 * most are those of views that a start doesn't show.
 */
function create<Given extends Styles>(styles: Given): Given {
  const made = {} as Given;
  for (const name of Object.keys(styles)) {
    const define = (property: PropertyDescriptor) =>
      Object.defineProperty(made, name, { ...property, enumerable: true, configurable: true });
    define({
      get() {
        const value = WebStyleSheet.create({ [name]: styles[name] ?? {} })[name];
        define({ value });
        return value;
      },
    });
  }
  return made;
}

export const StyleSheet = { ...WebStyleSheet, create };
