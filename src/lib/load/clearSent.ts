/**
 * For a form's setter, after the form was sent: each field of `blank` is emptied that still holds what was sent. What
 * its user has typed since stays.
 */
export const clearSent =
  <Form extends object>(sent: Form, blank: Partial<Form>) =>
  (now: Form): Form => {
    const names = Object.keys(blank) as (keyof Form)[];
    const emptied = names.filter((name) => Object.is(now[name], sent[name]));
    return { ...now, ...Object.fromEntries(emptied.map((name) => [name, blank[name]])) };
  };
