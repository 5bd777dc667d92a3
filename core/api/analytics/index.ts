export * from './event-values';
export { RudderStackReporter } from './reporters';
export { rudderIdentify } from './rudder-identify';
export {
  DATA_PLANE_URL,
  MOBILE_WRITE_KEY_BETA,
  MOBILE_WRITE_KEY_PROD,
  rudderInitialize,
} from './rudder-initialize';
export { rudderStack, type Traits } from './rudder-stack';
