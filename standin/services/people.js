const PRESET = /^\/cdn\/profile_images\/(initial\/44x44\/00\d|select\/44x44\/00[0-4])\d\.png$/;
const isPreset = (address, origin) => address.startsWith(origin) && PRESET.test(address.slice(origin.length));

export const rpc = {
  getSelf: ({ caller }) => caller,
  getSelfOrNull: ({ caller }) => caller,
  'getCachedProfile(key)': ({ accounts }, id) => {
    const { email, appleJwtSub, ...profile } = accounts.people[id] ?? {};
    return profile.id ? profile : null;
  },
  getDisplayName: ({ caller }) => caller.displayName,
  'updateDisplayName(text)'({ caller }, name) {
    caller.displayName = name;
  },
  'updateProfileImage(text)'({ caller, origin, refuse }, address) {
    // Other players' games load it, so it can't be just any address.
    const isOwn = Object.values(caller.socialImages).includes(address);
    if (!isOwn && !isPreset(address, origin)) refuse(400, 'この画像は使えません。');
    caller.profileImage = address;
  },
  'getProfileImages([key])'({ caller, accounts }, ids) {
    return Object.fromEntries(ids.map((id) => [id, accounts.people[id]?.profileImage ?? null]));
  },
};
