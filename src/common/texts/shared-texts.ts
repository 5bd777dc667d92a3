/** The texts that every catalogue has. */
interface SharedMessages {
  (id: 'channel-name', values: { id: string }): string;
  (id: `team-feature-${1 | 2 | 3 | 4}`): string;
}

const SMART = 'smart.';

export const sharedTexts = (T: SharedMessages) => ({
  /** Channels that people made keep the name they gave them. */
  getChannelName: (channelId: string): string =>
    channelId.startsWith(SMART)
      ? T('channel-name', { id: channelId.slice(SMART.length) })
      : channelId,

  getTeamFeatures: (): string[] => [
    T('team-feature-1'),
    T('team-feature-2'),
    T('team-feature-3'),
    T('team-feature-4'),
  ],
});
