// What a device wants to be told, and when. It is only kept: no message leaves this machine.
const MOST = 64;

const deviceOf = ({ state }, token) => ((state.pushDevices ??= {})[token] ??= { planned: [], groups: [] });

function unschedule(call, token, date) {
  const device = deviceOf(call, token);
  device.planned = device.planned.filter((one) => one.date !== date && one.date > call.now);
}

function schedule(call, token, date, text, params) {
  unschedule(call, token, date);
  const { planned } = deviceOf(call, token);
  if (planned.length >= MOST) call.refuse(10000, 'これ以上、通知を予約できません。');
  planned.push({ date, text, params });
}

function setGroup(call, token, group, isMember) {
  const device = deviceOf(call, token);
  device.groups = [...device.groups.filter((one) => one !== group), ...(isMember ? [group] : [])];
}

export const rpc = {
  'scheduleNotification(text, key, number, text, object)': (call, app, ...note) => schedule(call, ...note),
  'clearAndScheduleNotification(text, key, number, text, object)'(call, app, token, ...note) {
    deviceOf(call, token).planned = [];
    schedule(call, token, ...note);
  },
  'rescheduleNotification(text, key, number, number, text, object)'(call, app, token, before, ...note) {
    unschedule(call, token, before);
    schedule(call, token, ...note);
  },
  'unscheduleNotification(text, key, number)': (call, app, token, date) => unschedule(call, token, date),
  'subscribeGroup(text, text, key)': (call, app, group, token) => setGroup(call, token, group, true),
  'unsubscribeGroup(text, text, key)': (call, app, group, token) => setGroup(call, token, group, false),
};
