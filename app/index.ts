/**
 * The start of the script. Each import below is loaded completely before the next one begins, and
 * their order is the order of start-up: values that modules read while they load, the tablet with
 * its store, the phone with its own, and only then what reports to the outside.
 */
import './engine';
import '#common/start/process-values';
import '#phone/process-values';
import '#common/build-flags';
import '#pad';
import './url-facility';
import './root';
import '#common/network/network-monitor';
import '#common/start/reporting';
import './start';
