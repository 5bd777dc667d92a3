/*
 * Shows the title and the way back of the current comment state, a button for the list of all
 * threads, and a tip that can be closed. What the back button does is decided by the caller, while
 * the button for the list navigates by itself and then tells the caller. CanvasPage draws this bar
 * only in comment mode, so its own state lasts no longer than that mode.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { T } from '../../i18n';
import { colors, IconButton, PhoneText, STATUS_BAR, space, Touchable, textStyles } from '../../kit';
import { CloseIcon, ListIcon } from '../../kit/icons';
import { type PageProps, router } from '../../router';
import { CommentMark } from './comment-mark';
import { useHasUnread } from './use-has-unread';

/**
 * Includes the props of AllCommentPage, because the bar hands the setter for the pending thread on
 * to that page without using it.
 */
type CommentBarProps = PageProps['AllCommentPage'] & {
  title: string;
  backTitle: string;
  onBackPress: () => void;
  onMenuPress: () => void;
};

/** Stands above the canvas in comment mode. */
export function CommentBar(props: CommentBarProps) {
  const { title, backTitle, onBackPress, onMenuPress, setPendingSelectedThread } = props;
  // Closing the tip counts until the bar is taken away: the next time comment mode starts, a new
  // bar shows it again.
  const [isTipVisible, setTipVisible] = useState(true);
  const hasUnread = useHasUnread();

  const showAll = () => {
    // The thread page goes before the list comes, so that the list doesn't lie on top of it. On
    // the way back the list opens it again if a thread is still active.
    router.pop('CommentThreadPage');
    // A second tap finds the list already there and must not push it twice.
    if (router.currentScene === 'AllCommentPage') return;
    router.push('AllCommentPage', { setPendingSelectedThread });
    // Comes last, since it ends comment mode in CanvasPage, which then replaces this bar. The list
    // sets the mode again when the user goes back.
    onMenuPress();
  };

  return (
    <View style={styles.bar}>
      <View style={styles.row}>
        {/* After "Cancel" it says "Exit", which a second tap doesn't mean. */}
        <Touchable key={backTitle} onPress={onBackPress} style={styles.back}>
          <PhoneText style={styles.backText}>{backTitle}</PhoneText>
        </Touchable>
        <View style={styles.title}>
          <PhoneText role="heading" numberOfLines={1} style={styles.titleText}>
            {title}
          </PhoneText>
        </View>
        <Touchable
          aria-label={T('Canvas', { id: hasUnread ? 'UnreadThreads' : 'AllThreads' })}
          onPress={showAll}
          style={styles.menu}
        >
          <CommentMark Icon={ListIcon} isUnread={hasUnread} />
        </Touchable>
      </View>
      {isTipVisible && (
        <View style={styles.tip}>
          <PhoneText numberOfLines={1} style={styles.tipText}>
            {T('Comments', { id: 'TapTip' })}
          </PhoneText>
          <IconButton
            Icon={SmallCloseIcon}
            label={T('Navigation', { id: 'Close' })}
            onPress={() => setTipVisible(false)}
            style={styles.closeTip}
          />
        </View>
      )}
    </View>
  );
}

/**
 * Defined once outside the component: a new function at each drawing would be a new component type
 * to React, which would then mount the icon afresh. The width stands after the spread so that it
 * wins.
 */
const SmallCloseIcon: typeof CloseIcon = (props) => <CloseIcon {...props} width={16} />;

const MENU = 40;

/**
 * The title spans the whole row, which centers it whatever the width of the buttons beside it. It
 * is drawn over the back button, so it must let touches through.
 */
const styles = StyleSheet.create({
  bar: { position: 'absolute', top: 0, left: 0, right: 0 },
  row: {
    height: 44 + STATUS_BAR,
    paddingTop: STATUS_BAR,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    backgroundColor: colors.quiet,
  },
  back: { height: 44, justifyContent: 'center', paddingHorizontal: space.m },
  backText: { color: colors.blue },
  title: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  titleText: { ...textStyles.label, fontWeight: '600' },
  menu: {
    width: MENU,
    height: MENU,
    marginRight: space.xs,
    alignItems: 'center',
    justifyContent: 'center',
  },
  tip: {
    height: 38,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colors.tip,
  },
  tipText: { ...textStyles.note, color: colors.note },
  closeTip: { position: 'absolute', right: space.m },
});
