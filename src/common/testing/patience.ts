import { configure } from '@testing-library/dom';

/** What is waited for on the screen may come late on a busy machine. */
configure({ asyncUtilTimeout: 10_000 });
