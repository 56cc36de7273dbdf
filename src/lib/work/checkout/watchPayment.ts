const INTERVAL_MS = 3000;
const MOST_CHECKS = 100;

/** Asks for about five minutes, and reports a payment once. Checks do not wait for one another. Answers how to stop. */
export function watchPayment(isPaid: () => Promise<boolean>, onPaid: () => void): () => void {
  let checks = 0;
  let watching = true;

  const timer = setInterval(async () => {
    checks += 1;
    if (checks >= MOST_CHECKS) clearInterval(timer);
    const paid = await isPaid().catch(() => false);
    if (!paid || !watching) return;
    stop();
    onPaid();
  }, INTERVAL_MS);

  function stop() {
    watching = false;
    clearInterval(timer);
  }
  return stop;
}
