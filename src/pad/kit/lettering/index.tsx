import { StyleSheet, View } from 'react-native';
import Svg, { G, Path } from 'react-native-svg';
import { letters } from './letters';

export interface LetteringProps {
  text: string;
  size: number;
  color: string;
  /** Thickness of the marker, in hundredths of the size. */
  weight?: number;
}

const GAP = 19;
const ASCENT = 84;
const DESCENT = 36;

export const canLetter = (text: string) => [...text].every((letter) => letter in letters);

/** The letters of a text, side by side from 0 on, and how wide they are together. */
export function setLetters(text: string) {
  let width = 0;
  const placed = [...text].map((letter) => {
    const [own, lines] = letters[letter] ?? [0, ''];
    const at = width;
    width += own + GAP;
    return <Path key={at} transform={`translate(${at} 0)`} d={lines} />;
  });
  return { placed, width: width - GAP };
}

/** A text drawn as with a marker on a board. */
export function Lettering({ text, size, color, weight = 11 }: LetteringProps) {
  const { placed, width } = setLetters(text);
  const height = ASCENT + DESCENT;
  const fullWidth = width + weight;
  const unit = size / 100;
  return (
    <View role="img" aria-label={text}>
      <Svg
        width={fullWidth * unit}
        height={height * unit}
        // Browsers cut a picture off at whole points.
        style={styles.picture}
        viewBox={`${-weight / 2} ${-ASCENT} ${fullWidth} ${height}`}
      >
        <G
          fill="none"
          stroke={color}
          strokeWidth={weight}
          strokeLinecap="round"
          strokeLinejoin="round"
        >
          {placed}
        </G>
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({ picture: { overflow: 'visible' } });
