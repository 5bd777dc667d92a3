import { rudderStack, type Traits } from './rudder-stack';

/** Keeps what is learnt of the user before anybody has signed in. */
class RudderIdentify {
  private userId = '';
  private traits: Traits = {};

  identify(userId: string, traits: Traits): void {
    this.userId = userId;
    rudderStack.identify({ userId, traits: { ...this.traits, ...traits } });
  }

  updateTraits(traits: Traits): void {
    if (this.userId) rudderStack.identify({ userId: this.userId, traits });
    else this.traits = { ...this.traits, ...traits };
  }
}

export const rudderIdentify = new RudderIdentify();
