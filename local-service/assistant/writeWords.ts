// Writes a lighthouse keeper's diary with exactly the requested number of words.

const sentences = `
The lamp needs an hour of care for every night of light.
Gulls know the timetable of the ferry better than the captain does.
In the morning the sea lay flat, as if somebody had ironed it.
I wrote down the weather, the ships and what was for dinner.
The keeper before me left three spoons, a chess board and no king.
Fog has a sound of its own, and it is mostly your own breath.
On Tuesdays the mail boat brings letters, onions and opinions.
From the gallery you can see four islands, or none at all.
A seal has taken the landing stage and will not discuss it.
The stairs have a hundred and sixty-two steps; going down there are more.
When the wind turns north, the whole tower hums one long note.
We painted the door red, so that it can be found in any mood.
Storms announce themselves politely, and then they come in without knocking.
At noon the shadow of the tower points straight at the kitchen.
Somebody rowed over to ask whether the light could be a little less bright.
The radio knows two songs and is proud of both.
I have learned to tell the boats apart by the way they hurry.
After rain the rocks smell of iron and of something like cinnamon.
The clock is four minutes slow, and so by now am I.
It is quiet here, but it is a quiet with a great deal going on in it.
`
  .trim()
  .split('\n');

const months = 'January February March April May June July August September October November December'.split(
  ' ',
);

/**
 * Adds entries until the budget of words is used up, and cuts the last paragraph off wherever that
 * happens. A count of 3 gives the heading "## January" and the paragraph "The lamp". Zero or a
 * negative count gives an empty string.
 */
export function writeWords(count: number) {
  const paragraphs: string[] = [];
  let left = count;
  for (let entry = 0; left > 0; entry++) {
    // Every sixth entry opens a month: entry 0 is January, entry 6 is February, and entry 72 is
    // January again.
    const heading = entry % 6 === 0 ? `## ${months[(entry / 6) % 12]}` : null;
    // Fixed steps instead of random choices give the same text for the same count. Entry 1, for
    // example, takes the sentences at 7, 10, 13, 16 and 19.
    const chosen = Array.from(
      { length: 5 },
      (_, index) => sentences[(entry * 7 + index * 3) % sentences.length],
    ).join(' ');
    for (const paragraph of heading ? [heading, chosen] : [chosen]) {
      // As "##_May", the heading "## May" counts as one word.
      const words = paragraph.replace('## ', '##_').split(' ').slice(0, left);
      left -= words.length;
      // When the heading has used up the last word, the slice of the sentences is empty, and
      // without this check the text would end in a blank paragraph.
      if (words.length > 0) paragraphs.push(words.join(' ').replace('##_', '## '));
    }
  }
  return paragraphs.join('\n\n');
}
