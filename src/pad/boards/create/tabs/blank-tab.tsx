/*
 * Shows the static blank options in one scrolling column: the infinite canvas as a big card, then
 * titled groups for endless scrolling, device sizes and print sizes. Each card hands its option to
 * the same creating function, so a tap starts the canvas without a further step.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { type CreateCanvas, createCanvasUtils } from '#core';
import { T } from '../../../i18n';
import { space } from '../../../kit';
import { CreateOptionCard } from '../cards/create-option-card';
import { SectionHeader } from '../cards/section-header';
import { useCreateCanvasWithOption } from '../create-canvas';
import { useIsCompact } from '../option-list';

/**
 * Taken once when the module loads, as these options depend on neither the service nor the user.
 */
const { infinite, fixed } = createCanvasUtils.staticOptions.blank;

interface RowsProps {
  title: string;
  options: readonly CreateCanvas.CreateOption[];
}

/** Empty canvases by shape and size. */
export function BlankTab() {
  const create = useCreateCanvasWithOption();
  // In a compact window each card takes the full width, here and in `Rows`.
  const isCompact = useIsCompact();
  return (
    <ScrollView contentContainerStyle={styles.content}>
      <CreateOptionCard
        isBig
        option={infinite.infinite}
        onClick={create}
        style={isCompact && styles.wide}
      />
      <Rows
        title={T('create-canvas-blank-section-infinite-scroll')}
        // The record is named after places in the dialog, not after the way in which boards grow.
        options={[infinite.vertical, infinite.horizontal]}
      />
      <Rows title={T('create-canvas-blank-section-fixed-size')} options={fixed.device} />
      <Rows title={T('create-canvas-blank-section-print-size')} options={fixed.print} />
    </ScrollView>
  );
}

/**
 * A heading over cards that wrap onto as many lines as the width needs, so a group can have any
 * number of options.
 */
function Rows({ title, options }: RowsProps) {
  const create = useCreateCanvasWithOption();
  const isCompact = useIsCompact();
  return (
    <View>
      <SectionHeader title={title} />
      <View style={styles.cards}>
        {options.map((option) => (
          <CreateOptionCard
            key={option.id}
            option={option}
            onClick={create}
            style={isCompact && styles.wide}
          />
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { gap: space.s, paddingBottom: space.l },
  cards: { flexDirection: 'row', flexWrap: 'wrap', gap: space.s },
  wide: { width: '100%' },
});
