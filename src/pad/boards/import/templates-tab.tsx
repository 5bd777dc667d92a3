/*
 * Lets the user find a template and add it to the open board as a page. The list is loaded for the
 * board's source, narrowed by the search text and then by the chosen filter, and drawn as a grid
 * whose column count follows the finder's width. A tap on a card selects it and reveals its insert
 * button, which starts the insertion. Search text and filter live in the tab, but the selection
 * lives in the grid and is lost whenever the spinner takes the grid's place.
 */
import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { Picture } from '#common/kit';
import {
  type BoardInfo,
  type BoardSource,
  getApi,
  Log,
  SmartChannelIds,
  searchBoards,
  untilAnswered,
} from '#core';
import { useActiveBoard, useBoardBackgroundColor, useIsActiveBoardEditable } from '../../accessors';
import { T } from '../../i18n';
import {
  Button,
  ChoicePills,
  EmptyNote,
  fixedColors,
  LoadingSpinner,
  OverlayBorder,
  radius,
  SearchField,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
  useOneAtATime,
  whileWanted,
} from '../../kit';
import { NoPublicTemplates } from '../create/no-public-templates';
import { useFinderBox } from '../finder/finder-box';
import { NothingFound } from '../nothing-found';
import { useInsertTemplate } from './insert-template';

/**
 * Only an explicit true counts, so a template that lacks both flags shows under All alone. The
 * keys also serve as translation ids for the pills.
 */
const filters = {
  All: () => true,
  MyTemplates: ({ isCreator }: BoardInfo) => isCreator === true,
  PublicTemplates: ({ isPublicTemplate }: BoardInfo) => isPublicTemplate === true,
};
type Filter = keyof typeof filters;
const filterIds: readonly Filter[] = ['All', 'MyTemplates', 'PublicTemplates'];

/** The user's templates, then those for everybody, as far as the board's place has them. */
function useTemplates(source: BoardSource) {
  const [templates, setTemplates] = useState<readonly BoardInfo[]>([]);
  const [isLoading, setIsLoading] = useState(true);
  useEffect(
    () =>
      whileWanted((isWanted) => {
        // Set once for a source and not for each attempt: the first attempt ends the spinner even
        // if it fails, and retries go on behind the grid.
        setIsLoading(true);
        const list = async () => {
          try {
            const api = getApi(source);
            // Promise.all rejects with the first failure, so templates are shown only once both
            // lists have come.
            const [own, common] = await Promise.all([
              api.listBoards({ channelId: SmartChannelIds.TEMPLATES }),
              api.listPublicTemplates(),
            ]);
            // Asked after the wait, because the source may have changed or the tab may be gone,
            // and a late answer must not replace a newer list.
            if (isWanted()) setTemplates([...own.boards, ...common.boards]);
          } catch (error) {
            Log.debugError('Failed to fetch templates: ', error);
            // Thrown on so that untilAnswered learns of the failure and tries again; swallowed
            // here, it would pass for an answer.
            throw error;
          } finally {
            if (isWanted()) setIsLoading(false);
          }
        };
        void untilAnswered(list, isWanted);
      }),
    [source],
  );
  return { templates, isLoading };
}

/** Puts a template into the open board as a page. */
export function TemplatesTab() {
  const { source } = useActiveBoard().activeBoard;
  const { templates, isLoading } = useTemplates(source);
  const [searchText, setSearchText] = useState('');
  // Only the search gets the trimmed text. The field keeps its blanks, or nobody could type a
  // second word.
  const keyword = searchText.trim();
  const [filter, setFilter] = useState<Filter>('All');
  const shown = useMemo(() => {
    // The search works on shallow copies, so a property it sets on a board does not reach the
    // objects held in state.
    const copies = templates.map((template) => ({ ...template }));
    return searchBoards(copies, keyword, T('default-untitled')).filter(filters[filter]);
  }, [templates, keyword, filter]);
  // NothingFound needs both a keyword and a template that passes the filter. With three public
  // templates and none of the user's own, a search under MyTemplates still says that there are no
  // own templates, since the keyword is not to blame.
  const empty =
    keyword && templates.some(filters[filter]) ? (
      <NothingFound />
    ) : filter === 'MyTemplates' ? (
      <EmptyNote title={T('modal-import', { id: 'NoTemplates' })} />
    ) : (
      <NoPublicTemplates source={source} />
    );
  return (
    <View style={styles.tab}>
      <SearchField
        value={searchText}
        onChangeText={setSearchText}
        placeholder={T('modal-import', { id: 'SearchTemplates' })}
        maxLength={50}
        submitBehavior="submit"
      />
      <ChoicePills
        choices={filterIds}
        labelOf={(id) => T('modal-import', { id })}
        current={filter}
        onChange={setFilter}
      />
      {isLoading ? (
        <View style={styles.loading}>
          <LoadingSpinner width={38} />
        </View>
      ) : (
        <TemplateGrid templates={shown} empty={empty} />
      )}
    </View>
  );
}

const COLUMN = 200;

interface TemplateGridProps {
  templates: readonly BoardInfo[];
  empty: ReactElement;
}

function TemplateGrid({ templates, empty }: TemplateGridProps) {
  // At most one card is selected, and a second tap on it clears the selection.
  const [selectedId, setSelectedId] = useState('');
  const isEditable = useIsActiveBoardEditable();
  const insertTemplate = useInsertTemplate();
  const [start] = useOneAtATime();
  const room = useFinderBox().width - 2 * space.l;
  // A room of 650 gives floor(3.25) = 3 columns, 390 gives 1, and 1200 would give 6 but is held to
  // 3. Below 200 the floor is 0, which is raised to 1 because the width below is divided by it.
  const columns = Math.max(1, Math.min(3, Math.floor(room / COLUMN)));
  // The gaps between the columns come off first, two of them for three columns, so that a row
  // fills the room exactly.
  const width = (room - (columns - 1) * space.s) / columns;

  // Cards can be selected on a board that is not editable, but their insert button then does
  // nothing.
  const insert = (templateId: string) =>
    isEditable ? start(() => insertTemplate(templateId)) : undefined;
  // FlatList can't change numColumns while it is mounted, so the key makes a new list when the
  // count changes. It accepts columnWrapperStyle only with several columns. The selection is not
  // part of data, so extraData is what makes the rows draw again.
  return (
    <FlatList
      key={columns}
      data={templates}
      numColumns={columns}
      extraData={selectedId}
      keyExtractor={({ boardId }) => boardId}
      renderItem={({ item }) => (
        <TemplateCard
          template={item}
          width={width}
          isSelected={item.boardId === selectedId}
          onPress={() => setSelectedId(item.boardId === selectedId ? '' : item.boardId)}
          onInsert={() => insert(item.boardId)}
        />
      )}
      ListEmptyComponent={empty}
      columnWrapperStyle={columns > 1 && styles.row}
      contentContainerStyle={styles.cards}
      style={styles.list}
    />
  );
}

interface TemplateCardProps {
  template: BoardInfo;
  width: number;
  isSelected: boolean;
  onPress: () => void;
  onInsert: () => void;
}

function TemplateCard({ template, width, isSelected, onPress, onInsert }: TemplateCardProps) {
  const { themeColors } = useAppThemeDesign();
  const { backgroundColor } = useBoardBackgroundColor();
  // An empty name gets the fallback too, which a nullish check would let through.
  const name = template.boardName || T('modal-import', { id: 'Untitled' });
  return (
    <OverlayBorder
      style={[
        styles.card,
        {
          width,
          borderWidth: isSelected ? 2 : 1,
          borderColor: isSelected ? themeColors.plim_blue : themeColors.border_1,
        },
      ]}
    >
      <Touchable
        feedback="shade"
        aria-label={name}
        aria-pressed={isSelected}
        onPress={onPress}
        style={[styles.picture, { backgroundColor }]}
      >
        {!!template.thumbnailUrlV2 && (
          <Picture uri={template.thumbnailUrlV2} fit="cover" style={StyleSheet.absoluteFill} />
        )}
      </Touchable>
      <View style={[styles.bar, { backgroundColor: themeColors.background_1 }]}>
        <ThemedText value={name} numberOfLines={1} style={textStyles.note} />
      </View>
      {isSelected && (
        <Button
          text={T('modal-import', { id: 'InsertTemplates' })}
          onPress={onInsert}
          style={styles.insert}
        />
      )}
    </OverlayBorder>
  );
}

/**
 * Taken from the card's height of 160, it leaves 120 for the picture.
 */
const BAR_HEIGHT = 40;

const styles = StyleSheet.create({
  tab: { flex: 1, paddingHorizontal: space.l, paddingTop: space.m, gap: space.s },
  loading: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  list: { flex: 1 },
  cards: { gap: space.s, paddingBottom: space.l },
  row: { gap: space.s },
  card: { height: 160, borderRadius: radius.s },
  picture: { height: 160 - BAR_HEIGHT },
  bar: { height: BAR_HEIGHT, paddingHorizontal: space.s, justifyContent: 'center' },
  insert: {
    position: 'absolute',
    top: 42,
    alignSelf: 'center',
    width: 142,
    backgroundColor: fixedColors.application,
  },
});
