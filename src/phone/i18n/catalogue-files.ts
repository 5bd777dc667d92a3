/*
 * Hands on both message files as plain `.ftl` imports yield them.
 */
import enUs from './en-us.ftl';
import zhCn from './zh-cn.ftl';

export { enUs, zhCn };
