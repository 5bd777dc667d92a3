/*
 * Previews one template in a modal and lets the user step through the list of the home or make a
 * canvas from what is shown. The modal reads its state from the store and hands the focused id to
 * TemplatePreview, where useSequence keeps the id that is shown and finds its neighbours. A
 * focused template that the list lacks is looked up among all templates instead. Creating and
 * closing both end with the same action, which hides the modal in the store.
 */
import { format } from 'date-fns/format';
import { use, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import {
  actions,
  type BoardInfo,
  backgroundColors,
  makePerformer,
  useAppDispatch,
  useBoardById,
  useFilteredTemplateIds,
  useIsHomeVisible,
  useShallowEqualSelector,
} from '#core';
import { T } from '../../i18n';
import {
  Container,
  DialogTitleId,
  FastModal,
  Footer,
  IconButton,
  radius,
  space,
  ThemedText,
  textStyles,
  useAppThemeDesign,
  usePadResponsiveLayout,
} from '../../kit';
import { CloseDynamicSvg, NextDynamicSvg, PreviousDynamicSvg } from '../../kit/icons';
import { makeFromTemplate } from '../actions/make-board';
import { withAccount } from '../actions/with-account';
import { useAllTemplates } from '../create/use-all-templates';

/** Shows a template large, and makes a canvas of it. */
export function TemplatePreviewModal() {
  const dispatch = useAppDispatch();
  // Without a word on it, the user may switch to other templates.
  const {
    visible,
    focusTemplateId = '',
    allowSwitch = true,
  } = useShallowEqualSelector(({ ui }) => ui.templatePreviewModalInfo);
  // Those that are shown elsewhere than in the home are in no list yet.
  const templates = useAllTemplates(visible);
  const close = () => dispatch(actions.ui.setTemplatePreviewModal(false));
  return (
    <FastModal
      visible={visible}
      animationType="slide"
      effectFlag={useIsHomeVisible()}
      onRequestClose={close}
    >
      <TemplatePreview
        key={focusTemplateId}
        templates={templates}
        focusTemplateId={focusTemplateId}
        allowSwitch={allowSwitch}
        onRequestClose={close}
      />
    </FastModal>
  );
}

const useCreate = makePerformer(
  withAccount((store, boardId: string) => {
    // The button passes an empty id when no template was found, and then nothing is made and the
    // modal stays open.
    if (!boardId) return;
    // Not waited for: the modal closes at once while the canvas is still being made.
    void makeFromTemplate(store, boardId);
    store.dispatch(actions.ui.setTemplatePreviewModal(false));
  }),
);

interface TemplatePreviewProps {
  /**
   * May be missing; the preview then has only the list of the home to look in.
   */
  templates?: readonly BoardInfo[];
  focusTemplateId: string;
  allowSwitch: boolean;
  onRequestClose: () => void;
}

/**
 * The template in the list of the home that is shown, and the ways to its neighbours. It stays when others
 * change the list; only when it is gone, the list begins at the focus again.
 */
function useSequence(focusTemplateId: string) {
  const ids = useFilteredTemplateIds();
  // The focus is read only when the component mounts. The modal uses the focused id as the key of
  // the preview, so another focus mounts it anew and the sequence starts there.
  const [shownId, setShownId] = useState(focusTemplateId);
  // The id is kept and the position worked out at each render, so templates that come or go before
  // it do no harm. The result is -1 if neither the shown id nor the focus is listed.
  const position = ids.indexOf(ids.includes(shownId) ? shownId : focusTemplateId);
  // With three ids, position 0 has no way back and position 2 no way on. From -1 both ways lead to
  // the first template, as Math.max(-2, 0) and -1 + 1 are both 0. An empty list has no ways at
  // all.
  const goTo = (place: number) => () => setShownId(ids[place] ?? '');
  return {
    listed: useBoardById(ids[position] ?? ''),
    goBack: position !== 0 && ids.length > 0 && goTo(Math.max(position - 1, 0)),
    goOn: position !== ids.length - 1 && ids.length > 0 && goTo(position + 1),
  };
}

function TemplatePreview(props: TemplatePreviewProps) {
  const { templates, focusTemplateId, allowSwitch, onRequestClose } = props;
  const { themeColors } = useAppThemeDesign();
  const { windowHeight } = usePadResponsiveLayout();
  const { listed, goBack, goOn } = useSequence(focusTemplateId);
  const create = useCreate();
  // What the sequence shows comes first. The search takes the focus and not the shown id, because
  // outside the list there is nothing to switch to.
  const template = listed ?? templates?.find(({ boardId }) => boardId === focusTemplateId);
  // An empty name counts as none, hence || and not ??.
  const name = template?.boardName || T('default-untitled');
  return (
    <Container contentContainerStyle={styles.box}>
      <View style={styles.header}>
        <Title value={name} />
        {allowSwitch && (
          <>
            <SwitchButton isBack onPress={goBack} />
            <SwitchButton onPress={goOn} />
          </>
        )}
        <IconButton
          Icon={CloseDynamicSvg}
          label={T('default-close')}
          onPress={onRequestClose}
          style={styles.close}
        />
      </View>
      <View
        style={[
          styles.picture,
          {
            height: windowHeight / 2,
            borderColor: themeColors.border_3,
            backgroundColor: template?.backgroundColor || backgroundColors.BC01,
          },
        ]}
      >
        {!!template?.previewUrlV2 && (
          <Image
            key={template.boardId}
            source={{ uri: template.previewUrlV2 }}
            resizeMode="contain"
            aria-label={name}
            style={styles.image}
          />
        )}
      </View>
      <Footer
        leftNode={
          <ThemedText
            value={template?.description || createdOn(template)}
            numberOfLines={2}
            style={[textStyles.note, { color: themeColors.fill_2 }]}
          />
        }
        positiveText={T('action-create-from-template')}
        positiveCallback={() => create(template?.boardId ?? '')}
      />
    </Container>
  );
}

/**
 * Stands in where a template has no description. Without a template or its time, today's date is
 * shown.
 */
const createdOn = (template?: BoardInfo) =>
  T('template-create-time', { time: format(template?.createdAt ?? Date.now(), 'd MMM yyyy') });

/** Inside the box, which knows the name of the dialog. */
const Title = ({ value }: { value: string }) => (
  <ThemedText
    role="heading"
    id={use(DialogTitleId)}
    value={value}
    numberOfLines={1}
    style={styles.title}
  />
);

interface SwitchButtonProps {
  isBack?: boolean;
  /** None at the end of the list. */
  onPress: (() => void) | false;
}

/**
 * At an end of the list onPress is false: the button stays in its place, dimmed and disabled, so
 * the header doesn't shift. The false becomes undefined, as it is no handler.
 */
const SwitchButton = ({ isBack = false, onPress }: SwitchButtonProps) => (
  <IconButton
    Icon={isBack ? PreviousDynamicSvg : NextDynamicSvg}
    label={T('template-preview-switch', { id: isBack ? 'previous' : 'next' })}
    disabled={!onPress}
    onPress={onPress || undefined}
    style={!onPress && styles.disabled}
  />
);

const styles = StyleSheet.create({
  box: { width: 704 },
  header: {
    minHeight: 40,
    marginTop: space.m,
    marginBottom: space.s,
    marginHorizontal: space.l,
    flexDirection: 'row',
    alignItems: 'center',
  },
  title: { flex: 1, ...textStyles.title },
  close: { marginRight: -space.xs },
  disabled: { opacity: 0.2 },
  picture: {
    marginHorizontal: space.l,
    borderWidth: 1,
    borderRadius: radius.s,
    overflow: 'hidden',
  },
  image: { flex: 1 },
});
