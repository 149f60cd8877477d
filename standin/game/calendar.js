// Days turn at midnight in Japan, or where it is said, at a later hour there.
const HOUR = 3_600_000;
const DAY = 86_400_000;
const JAPAN = 9 * HOUR;

export const dayOf = (now, hour = 0) => Math.floor((now + JAPAN - hour * HOUR) / DAY);
export const startOfDay = (day, hour = 0) => day * DAY - JAPAN + hour * HOUR;
/** 0 is Sunday. */
export const weekdayOf = (now, hour = 0) => new Date(dayOf(now, hour) * DAY).getUTCDay();
export const dateMs = (text) => Date.parse(`${text}T00:00:00+09:00`);
/** A date that is kept as text or as milliseconds; NaN for none. */
export const msOf = (date) => new Date(date ?? NaN).getTime();
export const always = { start: dateMs('2014-10-01'), end: dateMs('2100-01-01') };

/** The present or else the next time of a season, which is given by its first and last day, such as
 * "12-01 02-10". "month" is the present month. Days with their years come once; without a season it is
 * always. */
export function period(season, now) {
  if (!season) return always;
  const today = new Date(now + JAPAN);
  const year = today.getUTCFullYear();
  if (season === 'month') {
    const first = (more) => Date.UTC(year, today.getUTCMonth() + more, 1) - JAPAN;
    return { start: first(0), end: first(1) };
  }
  const [first, last] = season.split(' ');
  if (first.length > 'MM-DD'.length) return { start: dateMs(first), end: dateMs(last) + DAY };
  const inYear = (one) => ({
    start: dateMs(`${one}-${first}`),
    end: dateMs(`${last < first ? one + 1 : one}-${last}`) + DAY,
  });
  return [year - 1, year, year + 1].map(inYear).find(({ end }) => now < end);
}

/** All times at which something is open: its season, or hours of each day such as "5-8 17-21".
 * Those are told for this month and the next, so that the list seldom changes. */
export function openingTimes({ season, hours }, now, named) {
  if (!hours) {
    const { startDate: start, endDate: end } = startAndEnd(season, now, named);
    return [{ start, end }];
  }
  const month = period('month', now);
  const times = [];
  for (let day = month.start; day < period('month', month.end).end; day += DAY) {
    for (const [, from, to] of hours.matchAll(/(\d+)-(\d+)/g)) {
      times.push({ start: day + from * HOUR, end: day + to * HOUR });
    }
  }
  return times;
}

export const isOpen = ({ durations }, now) => durations.some((time) => isDuring(time, now));

/** For a table of the game. That shows the day of the end as the last one, so the end is that day's
 * last second. `named` has the periods that a season may name, such as { valentine }. */
export const startAndEnd = (season, now, named = {}) => {
  const { start, end } = named[season] ?? period(season, now);
  return { startDate: start, endDate: end - 1000 };
};

/** Of a period, or of anything with a start and an end date. A bound that it lacks is open. */
export function isDuring({ startDate, endDate, start = startDate, end = endDate }, now) {
  return !(now < msOf(start)) && !(now >= msOf(end));
}
