export const rpc = {
  getSelf: ({ caller }) => caller,
  getSelfOrNull: ({ caller }) => caller,
  getCachedProfile: ({ accounts }, id) => {
    const { email, appleJwtSub, ...profile } = accounts.people[id] ?? {};
    return profile.id ? profile : null;
  },
  getDisplayName: ({ caller }) => caller.displayName,
  updateDisplayName({ caller }, name) {
    caller.displayName = String(name);
  },
  updateProfileImage({ caller }, address) {
    caller.profileImage = String(address);
  },
  getProfileImages({ caller, accounts }, ids) {
    return Object.fromEntries(ids.map((id) => [id, accounts.people[id]?.profileImage ?? null]));
  },
};
