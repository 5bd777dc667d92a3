/*
 * Lists templates flat, or under a row of tabs once the tags yield sections. TemplateTab requests
 * missing tags, groups the options and decides between the two forms. In the tagged form the state
 * current ties tabs and list together: a pressed tab scrolls the list through its handle, and the
 * list reports the section it has reached back to the tabs.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { CreateCanvas, useAppDispatch } from '#core';
import { space, UnderlinedTabs } from '../../../kit';
import { useSource } from '../../sources/use-sources';
import { useCreateCanvasWithOption } from '../create-canvas';
import { loadTemplateTags } from '../create-options';
import { NoPublicTemplates } from '../no-public-templates';
import { OptionList, type OptionListHandle } from '../option-list';
import { usePublicTemplateTags } from '../public-template-tags';

interface TemplateTabProps {
  options: readonly CreateCanvas.TemplateOption[];
}

/** Public templates, in sections by their tags as soon as these are known. */
export function TemplateTab({ options }: TemplateTabProps) {
  const create = useCreateCanvasWithOption();
  const { source } = useSource();
  const tags = usePublicTemplateTags();
  useMissingTags(tags.length === 0);
  const sections = useMemo(
    () =>
      new CreateCanvas.TemplateSections(tags, options).taggedOptions.map(([tag, tagged]) => ({
        id: tag.tag,
        title: tag.section_name || tag.tag,
        options: tagged,
      })),
    [tags, options],
  );
  // Stands in for as long as the tags yield no section, so the templates can be used before the
  // tags come.
  const flat = useMemo(() => [{ id: 'all', options }], [options]);
  if (sections.length === 0) {
    return (
      <OptionList sections={flat} onClick={create} empty={<NoPublicTemplates source={source} />} />
    );
  }
  return <TaggedTemplates sections={sections} />;
}

/** The dialog may have been opened before the tags had arrived, or after they had not. */
function useMissingTags(isMissing: boolean): void {
  const dispatch = useAppDispatch();
  // Runs on mount and when isMissing changes. A load that brings no tags isn't repeated while the
  // tab stays mounted, because isMissing remains true.
  useEffect(() => (isMissing ? loadTemplateTags({ dispatch }) : undefined), [isMissing, dispatch]);
}

interface TaggedTemplatesProps {
  sections: readonly { id: string; title: string; options: CreateCanvas.TemplateOption[] }[];
}

function TaggedTemplates({ sections }: TaggedTemplatesProps) {
  const create = useCreateCanvasWithOption();
  const list = useRef<OptionListHandle>(null);
  const first = sections[0]?.id;
  // The initial value counts only on mount. When sections is replaced, the effect below must move
  // current, or it could name a section that no longer exists.
  const [current, setCurrent] = useState(first);
  // biome-ignore lint/correctness/useExhaustiveDependencies: new sections begin at their first.
  useEffect(() => setCurrent(first), [sections]);
  return (
    <View style={styles.page}>
      <ScrollView horizontal showsHorizontalScrollIndicator={false} style={styles.tags}>
        <UnderlinedTabs
          tabs={sections.map(({ id }) => id)}
          labelOf={(id) => id}
          current={current}
          onChange={(id) => {
            // Marks the tab at once instead of waiting for the list to report the section after
            // scrolling.
            setCurrent(id);
            list.current?.scrollToSection(id);
          }}
        />
      </ScrollView>
      <OptionList
        ref={list}
        sections={sections}
        onClick={create}
        card={CARD}
        onSectionReached={setCurrent}
      />
    </View>
  );
}

const CARD = { width: 184, height: 133 };

const styles = StyleSheet.create({
  page: { flex: 1 },
  tags: { flexGrow: 0, height: 40, marginBottom: space.xs },
});
