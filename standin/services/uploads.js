// The pictures that game/social/uploads.js keeps.
export const pages = {
  uploads({ state, path, headers, refuse }) {
    const uploads = state.common?.uploads ?? {};
    if (!Object.hasOwn(uploads, path)) refuse(404, 'その画像はありません。');
    headers['Content-Type'] = 'image/jpeg';
    headers['X-Content-Type-Options'] = 'nosniff';
    return Buffer.from(uploads[path], 'base64');
  },
};
