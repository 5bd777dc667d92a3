/*
 * On the web, both message files are imported as URLs.
 */
import enUs from './en-us.ftl?url';
import zhCn from './zh-cn.ftl?url';

export { enUs, zhCn };
