/** Fills stored values into a form, except for fields that the rider has changed meanwhile. */
export function fillIn<Fields extends object>(form: Fields, start: Fields, stored: Fields) {
  for (const field of Object.keys(start) as (keyof Fields)[])
    if (form[field] === start[field]) form[field] = stored[field]
}
