import { StyleSheet, View } from 'react-native';
import { space } from '../../kit';
import { Shimmer } from './shimmer';

const bars = [0, 48, 96, 144, 192].map((y) => ({ x: 0, y, width: 272, height: 32 }));

/** Stands in the column while the folders are loading. */
export const SkeletonFolderList = () => (
  <View style={styles.place}>
    <Shimmer width={272} height={224} bars={bars} />
  </View>
);

const styles = StyleSheet.create({
  /** The list around it leaves some room already. */
  place: { marginTop: space.xs, marginHorizontal: space.m },
});
