const LINKS = {
  mixi: { field: 'mixiId', code: 1006 },
  twitter: { field: 'twitterId', code: 1007 },
  facebook: { field: 'facebookId', code: 1008 },
};

/** What the player writes elsewhere stays here. Only accounts that he has linked take it. */
export function post({ caller, state, refuse }, provider, text, image = null) {
  const { field, code } = LINKS[provider];
  if (!caller[field]) refuse(code, '連携していません。');
  (state.posts ??= []).push({ person: caller.id, provider, text, image });
}
