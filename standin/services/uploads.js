// The pictures that game/social/uploads.js keeps.
export const pages = {
  uploads({ state: { files = {} }, path, headers, refuse }) {
    if (!Object.hasOwn(files, path)) refuse(404, 'その画像はありません。');
    headers['Content-Type'] = 'image/jpeg';
    headers['X-Content-Type-Options'] = 'nosniff';
    return Buffer.from(files[path], 'base64');
  },
};
