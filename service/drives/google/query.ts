/*
 * Turns a search query into a test that can be run on one item after another. The text is first
 * cut into tokens as a whole; then expression and comparison call each other and take tokens from
 * the front of one shared list. Whatever does not fit the grammar ends in the same SyntaxError.
 */
import { type DriveFiles, type DriveItem, ROOT } from '../../records/drive-files';
import { typeOf } from './entries';

type Test = (item: DriveItem) => boolean;

/** A text in quotes, in which a backslash makes the next letter an ordinary one, or a word. */
const TOKEN = /\s*(?:'((?:[^'\\]|\\.)*)'|([()=]|[a-zA-Z]+))\s*/y;

interface Token {
  readonly text?: string;
  readonly word?: string;
}

function readTokens(query: string): Token[] {
  const tokens: Token[] = [];
  let end = 0;
  while (end < query.length) {
    // The sticky pattern matches only at this very position, and a failed match sets it back to 0,
    // so the position is set anew each time. A character outside the grammar gives null and fails.
    TOKEN.lastIndex = end;
    const [whole, text = '', word] = TOKEN.exec(query) ?? fail();
    tokens.push(word ? { word } : { text: text.replace(/\\(.)/g, '$1') });
    end += whole.length;
  }
  return tokens;
}

/** What a search asks of a file, in the language of the drive's queries. */
export function readQuery(query: string, files: DriveFiles): Test {
  const tokens = readTokens(query);
  // Past the end this gives an empty token, so a query that breaks off fails in expect or
  // expectText.
  const next = () => tokens.shift() ?? {};
  const expect = (word: string) => next().word === word || fail();
  const expectText = () => next().text ?? fail();

  function comparison(): Test {
    const { text, word } = next();
    if (text !== undefined) {
      expect('in');
      expect('parents');
      const parentId = text === 'root' ? ROOT : text;
      return (item) => item.parentId === parentId && item.sharedAt === undefined;
    }
    switch (word) {
      case '(': {
        const inner = expression();
        expect(')');
        return inner;
      }
      case 'name': {
        expect('contains');
        return beginsWord(expectText());
      }
      case 'mimeType': {
        expect('=');
        const type = expectText();
        return (item) => typeOf(item) === type;
      }
      case 'trashed':
        expect('=');
        expect('false');
        return (item) => !files.isTrashed(item);
      case 'sharedWithMe':
        expect('=');
        expect('true');
        return ({ sharedAt }) => sharedAt !== undefined;
      default:
        return fail();
    }
  }

  function expression(): Test {
    let test = comparison();
    // Both operators bind equally and group from the left: a or b and c means (a or b) and c.
    while (tokens[0]?.word === 'and' || tokens[0]?.word === 'or') {
      const isAnd = next().word === 'and';
      // The earlier test needs a constant of its own: a closure over the variable would end up
      // calling itself without end.
      const [before, after] = [test, comparison()];
      test = isAnd ? (item) => before(item) && after(item) : (item) => before(item) || after(item);
    }
    return test;
  }

  const test = expression();
  // Tokens left over, such as a closing bracket too many, make the whole query invalid.
  return tokens.length === 0 ? test : fail();
}

function fail(): never {
  throw new SyntaxError('Invalid Value');
}

/** Names are found by the beginnings of their words. */
const beginsWord =
  (keyword: string): Test =>
  ({ name }) =>
    [...name.matchAll(/(?<![\p{L}\p{N}])\S/gu)].some(({ index }) =>
      name.slice(index).toLowerCase().startsWith(keyword.toLowerCase()),
    );
