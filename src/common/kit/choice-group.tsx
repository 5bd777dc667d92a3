import { View, type ViewProps } from 'react-native';

export interface ChoiceGroupProps extends ViewProps {
  role: 'radiogroup' | 'tablist';
  /** Keys lead to a choice without making it, as where that closes everything. */
  isChosenByPress?: boolean;
}

/** Around several choices of which one holds. Systems lead their keyboards through them themselves. */
export const ChoiceGroup = ({ isChosenByPress: _, ...rest }: ChoiceGroupProps) => (
  <View {...rest} />
);
