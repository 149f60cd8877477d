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
  'updateProfileImage(text)'({ caller }, address) {
    caller.profileImage = address;
  },
  'getProfileImages([key])'({ caller, accounts }, ids) {
    return Object.fromEntries(ids.map((id) => [id, accounts.people[id]?.profileImage ?? null]));
  },
};
