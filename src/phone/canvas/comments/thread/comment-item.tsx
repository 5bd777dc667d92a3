/*
 * Draws one message of a thread, with who wrote it, its age and the buttons that apply to it. The
 * first message and the replies share this component, because both carry a creator, a date and a
 * text. Consecutive messages by one person are merged: the later ones leave out face and name.
 * Resolving is handled here through the store hook, while the other actions are left to the owner
 * through onActions.
 */
import { Image, StyleSheet, View } from 'react-native';
import {
  type Avatar,
  getAvatarColor,
  getInitials,
  type ThreadAnnotation,
  type ThreadComment,
} from '#core';
import { useSetThreadResolved } from '../../../accessors';
import { T } from '../../../i18n';
import {
  colors,
  HAIRLINE,
  IconButton,
  PhoneText,
  radius,
  space,
  textStyles,
  useAge,
  useMissingPicture,
} from '../../../kit';
import { MoreIcon, ResolveIcon } from '../../../kit/icons';

/**
 * The thread stands for its own first message; the replies are its comments.
 */
export type ThreadRow = ThreadAnnotation | ThreadComment;

interface CommentItemProps {
  thread: ThreadAnnotation;
  row: ThreadRow;
  /** The row above is by the same person, and tells who that is. */
  isMerged: boolean;
  /**
   * A line below the row, decided by the owner, who knows the neighbouring rows.
   */
  hasLine: boolean;
  /** The user may change what they wrote. */
  isOwn: boolean;
  onActions: () => void;
}

/** What somebody has said in a thread. */
export function CommentItem(props: CommentItemProps) {
  // The resolve button depends on row and thread being the same object, so the owner must pass the
  // thread itself as the first row and not a copy.
  const { thread, row, isMerged, hasLine, isOwn, onActions } = props;
  const { creator, createdAt, message } = row;
  return (
    <View>
      <View style={[styles.row, isMerged && styles.merged]}>
        <View style={styles.head}>
          <View style={styles.face}>{!isMerged && <Face creator={creator} />}</View>
          {!isMerged && (
            <PhoneText numberOfLines={1} style={styles.name}>
              {creator.displayName || T('default-name')}
            </PhoneText>
          )}
          <Age since={createdAt} />
          <View style={styles.buttons}>
            {row === thread && <ResolveButton thread={thread} />}
            {isOwn && (
              <IconButton
                Icon={SmallMoreIcon}
                label={T('Canvas', { id: 'Actions' })}
                color={colors.note}
                onPress={onActions}
              />
            )}
          </View>
        </View>
        <PhoneText selectable style={styles.message}>
          {message}
        </PhoneText>
      </View>
      {hasLine && <View style={styles.line} />}
    </View>
  );
}

/**
 * The width comes after the spread and so wins over one passed in by IconButton. Both wrappers
 * live at module level because a component created during rendering would be a new type each time
 * and be mounted again.
 */
const SmallMoreIcon: typeof MoreIcon = (props) => <MoreIcon {...props} width={20} />;
const SmallResolveIcon: typeof ResolveIcon = (props) => <ResolveIcon {...props} width={20} />;

/**
 * A component of its own, so the state of the useAge hook belongs to this text and not to the
 * whole row.
 */
const Age = ({ since }: { since: Date }) => (
  <PhoneText numberOfLines={1} style={styles.age}>
    {useAge(since)}
  </PhoneText>
);

/**
 * Label and action name the next state, the colour shows the present one: a resolved thread has
 * the done colour and offers Reopen. The key changes with the state, so the button is mounted
 * afresh after each switch and carries over no state of its own.
 */
function ResolveButton({ thread }: { thread: ThreadAnnotation }) {
  const setResolved = useSetThreadResolved();
  const { resolved } = thread;
  return (
    <IconButton
      key={`${resolved}`}
      Icon={SmallResolveIcon}
      label={T('Canvas', { id: resolved ? 'Reopen' : 'Resolve' })}
      color={resolved ? colors.done : colors.note}
      onPress={() => setResolved(thread, !resolved)}
    />
  );
}

/**
 * Shows the picture, or the initials when there is no address or loading it has failed. The
 * failure is noted through onError, which makes the next render choose the initials. The
 * background colour depends on the user id, so a changed name keeps its colour.
 */
function Face({ creator }: { creator: Avatar }) {
  const { avatarUrl: uri, displayName, userId } = creator;
  const [isMissing, noteMissing] = useMissingPicture(uri);
  return (
    <View aria-hidden style={[styles.avatar, { backgroundColor: getAvatarColor(userId) }]}>
      {uri && !isMissing ? (
        <Image source={{ uri }} onError={noteMissing} style={StyleSheet.absoluteFill} />
      ) : (
        <PhoneText style={styles.initials}>{getInitials(displayName)}</PhoneText>
      )}
    </View>
  );
}

/**
 * Also the width of the face column, which stays in place when a merged row leaves the face out.
 * Messages are indented by this plus space.xs, so they align in both kinds of row.
 */
const AVATAR = 20;
const INITIALS = 9;

const styles = StyleSheet.create({
  row: { paddingHorizontal: space.m, paddingTop: space.s, paddingBottom: space.xs },
  merged: { paddingTop: 0 },
  head: { minHeight: AVATAR, flexDirection: 'row', alignItems: 'center' },
  face: { width: AVATAR, marginRight: space.xs },
  avatar: {
    width: AVATAR,
    height: AVATAR,
    borderRadius: radius.round,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
  },
  initials: { fontSize: INITIALS, fontWeight: '600', color: colors.white },
  name: { ...textStyles.note, fontWeight: '600', maxWidth: 120, marginRight: space.s },
  age: { ...textStyles.small, color: colors.note },
  buttons: { flexDirection: 'row', gap: space.l, marginLeft: 'auto', paddingLeft: space.s },
  message: {
    ...textStyles.body,
    marginLeft: AVATAR + space.xs,
    marginTop: space.xxs,
  },
  line: { height: HAIRLINE, marginHorizontal: space.m, backgroundColor: colors.edge },
});
