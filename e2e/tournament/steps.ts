/*
 * Finds list items by their words, leaving out hidden ones.
 */
import type { Page } from '@playwright/test';

export const row = (page: Page, words: string | RegExp) =>
  page.getByRole('listitem').filter({ hasText: words, visible: true });
