const MOST = 200;

export const rpc = {
  'log(number, text?, text, text?, text?, object?)'({ state }, date, application, level, person, tag, data) {
    const log = (state.systemLog ??= []);
    log.push({ date, application, level, person, tag, data });
    log.splice(0, log.length - MOST);
    if (level === 'ERROR' || level === 'FATAL') console.error('The game reports:', data);
  },
};
