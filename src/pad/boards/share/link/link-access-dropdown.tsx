/*
 * Shows who may open the link and lets the user pick another access from a menu. The choices are
 * worked out from the board, the workspace and the user's right to limit by domain. Nothing is
 * changed here: a pick goes to onAccessChanged, and the new access comes back through
 * activeShareType.
 */
import { StyleSheet, View } from 'react-native';
import { useActiveBoard, useAuthState, useEffectFlag } from '../../../accessors';
import { T } from '../../../i18n';
import {
  Dropdown,
  DropdownItem,
  DropdownLine,
  fixedColors,
  space,
  ThemedText,
  Touchable,
  textStyles,
  useAppThemeDesign,
} from '../../../kit';
import { ArrowDownSmallDynamicSvg } from '../../../kit/icons';
import { accessChoices, ShareTypeIds } from './link-access';
import { useSharingTeam } from './use-sharing-team';

interface LinkAccessDropdownProps {
  isFolderSharing: boolean;
  activeShareType: ShareTypeIds;
  onAccessChanged: (access: ShareTypeIds) => void;
  /** The folder of the board is open to the workspace, so that the board can't be closed. */
  restricted: boolean;
  /**
   * The current access stays readable, but the arrow goes and the menu doesn't open.
   */
  disable: boolean;
}

/**
 * Indexed by the access, so an access that is added needs an entry here too. These ids differ from
 * the access names in places: private is "limit" and public is "anyone".
 */
const testIds = { private: 'limit', public: 'anyone', team: 'team', domain: 'domain' } as const;

/** Who may open the link. */
export function LinkAccessDropdown(props: LinkAccessDropdownProps) {
  const { isFolderSharing, activeShareType, onAccessChanged, restricted, disable } = props;
  const { themeColors } = useAppThemeDesign();
  const { activeBoard: board } = useActiveBoard();
  const { isWorkspace, name: teamName } = useSharingTeam(isFolderSharing);
  const { allowLimitShareByDomain = false, limitShareByDomainDisplay } = useAuthState().user;
  // The display name comes from the signed-in user, so it fits only a board of their own. For a
  // board of somebody else, or when the name is empty, the general wording is used.
  const domain =
    (board.isOwner && limitShareByDomainDisplay) || T('share-modal-limit-by-domain-default');
  // Every access but the domain gets the team's name; the text is chosen by the type that is
  // passed along with it.
  const nameFor = (access: ShareTypeIds) => (access === ShareTypeIds.DOMAIN ? domain : teamName);
  // A restricted board doesn't shorten this list. Private stays in it but can't be chosen, and a
  // tip below the items tells why. While a folder is being shared neither applies, since the
  // restriction comes from the folder around a board.
  const choices = accessChoices({
    isFolderSharing,
    isWorkspace,
    board,
    mayLimitByDomain: allowLimitShareByDomain,
  });
  return (
    <Dropdown
      position="bottom-right"
      offset={below}
      effectFlag={useEffectFlag()}
      disabled={disable}
      showAfterKeyboardHide
      trigger={
        <Touchable style={styles.trigger}>
          <ThemedText
            value={T('share-modal-limit-title', {
              type: activeShareType,
              name: nameFor(activeShareType),
            })}
            numberOfLines={1}
            ellipsizeMode="middle"
            style={styles.title}
          />
          {!disable && <ArrowDownSmallDynamicSvg fill={themeColors.fill_1} />}
        </Touchable>
      }
    >
      {choices.map((access) => (
        <DropdownItem
          key={access}
          id={testIds[access]}
          textLabel={T('share-modal-limit-name', { type: access, name: nameFor(access) })}
          isActive={access === activeShareType}
          isDisabled={restricted && !isFolderSharing && access === ShareTypeIds.PRIVATE}
          maxWidth={access === ShareTypeIds.TEAM ? 350 : undefined}
          onChoose={() => {
            // Another access begins with viewing; the same one keeps what it allows.
            if (access !== activeShareType) onAccessChanged(access);
          }}
        />
      ))}
      {restricted && !isFolderSharing && (
        <View>
          <DropdownLine />
          <ThemedText
            value={T('share-modal-permission-disabled-tips', { shareType: activeShareType })}
            style={styles.tip}
          />
        </View>
      )}
    </Dropdown>
  );
}

/**
 * Kept outside the component, so each drawing passes the same object.
 */
const below = { x: 0, y: space.xxs };

/**
 * The trigger may shrink, so a long team or domain name is cut in the middle instead of pushing
 * its neighbours away.
 */
const styles = StyleSheet.create({
  trigger: { flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: space.xxs },
  title: { ...textStyles.note, fontWeight: '500' },
  tip: {
    maxWidth: 268,
    marginHorizontal: space.m,
    marginBottom: space.xs,
    ...textStyles.small,
    color: fixedColors.onDarkMuted,
  },
});
