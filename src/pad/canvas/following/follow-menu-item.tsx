import { StyleSheet, View } from 'react-native';
import { DropdownItem, fixedColors, SwitchMark } from '../../kit';
import { CheckSvg } from '../../kit/icons';

interface FollowMenuItemProps {
  text: string;
  onChoose?: () => void;
  /** Of a switch, which leaves the menu open. */
  onValueChange?: (isActive: boolean) => void;
  activeType?: 'check-placeholder' | 'switch' | 'check';
  isActive?: boolean;
  isDestructive?: boolean;
  isDisabled?: boolean;
}

/** A row of the user's own menu. A switch is moved by a tap anywhere on its row. */
export function FollowMenuItem({
  text,
  onChoose,
  onValueChange,
  activeType = 'check-placeholder',
  isActive = false,
  isDestructive,
  isDisabled,
}: FollowMenuItemProps) {
  const onSwitch = () => {
    onValueChange?.(!isActive);
    return false;
  };
  const marks = {
    'check-placeholder': null,
    switch: <SwitchMark isOn={isActive} />,
    check: (
      <View style={styles.check}>
        {isActive && <CheckSvg fill={fixedColors.onDark} width={20} />}
      </View>
    ),
  };
  return (
    <DropdownItem
      textLabel={text}
      {...(activeType === 'switch' ? { onPress: onSwitch } : { onChoose })}
      isDisabled={isDisabled}
      isDestructive={isDestructive}
      rightNode={marks[activeType]}
    />
  );
}

const styles = StyleSheet.create({
  check: { width: 32, height: 32, alignItems: 'center', justifyContent: 'center' },
});
