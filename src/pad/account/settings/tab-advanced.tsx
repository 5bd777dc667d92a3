/*
 * Draws two choice rows, one for smart texts, one for smart objects.
 */
import { ChoiceRow } from './choice-row';
import { settingChoices } from './choices';

export const TabAdvanced = () => (
  <>
    <ChoiceRow choice={settingChoices.smartTexts} />
    <ChoiceRow choice={settingChoices.smartObjects} />
  </>
);
