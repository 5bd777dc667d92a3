/*
 * Draws the heading over a group of options, with a badge beside it when the group is marked as
 * coming soon. The title has the heading role, so screen readers can announce it as one, and it is
 * kept to a single line.
 */
import { StyleSheet, View } from 'react-native';
import { radius, space, ThemedText, textStyles, useAppThemeDesign } from '../../../kit';

interface SectionHeaderProps {
  title: string;
  showComingSoon?: boolean;
}

export function SectionHeader({ title, showComingSoon = false }: SectionHeaderProps) {
  const { themeColors } = useAppThemeDesign();
  return (
    <View style={styles.header}>
      <ThemedText role="heading" value={title} numberOfLines={1} style={textStyles.title} />
      {showComingSoon && (
        <View style={[styles.badge, { backgroundColor: themeColors.background_11 }]}>
          <ThemedText
            value="Coming soon"
            style={[textStyles.small, { color: themeColors.fill_13 }]}
          />
        </View>
      )}
    </View>
  );
}

/**
 * The height is fixed, so a header with a badge takes no more room than one without.
 */
const styles = StyleSheet.create({
  header: { height: 48, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  badge: {
    paddingHorizontal: space.xs,
    paddingVertical: space.xxs,
    borderRadius: radius.round,
  },
});
