type Listener = (...values: never[]) => void;

export class Emitter<Events extends Record<keyof Events, Listener>> {
  private readonly listeners = new Set<{ event: keyof Events; listener: Listener }>();

  on<E extends keyof Events>(event: E, listener: Events[E]): () => void {
    const entry = { event, listener };
    this.listeners.add(entry);
    return () => void this.listeners.delete(entry);
  }

  protected emit<E extends keyof Events>(event: E, ...values: Parameters<Events[E]>): void {
    for (const entry of this.listeners) if (entry.event === event) entry.listener(...values);
  }

  protected forgetListeners(): void {
    this.listeners.clear();
  }
}
