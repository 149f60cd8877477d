#include "platform/secret/SystemSecrets.h"

#include <libsecret/secret.h>

namespace {

const SecretSchema& schema() {
  static const SecretSchema schema{
      "jp.co.tolmi.pomul", SECRET_SCHEMA_NONE, {{"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};
  return schema;
}

Error failure(GError* error) {
  Error result(Error::Kind::File, QStringLiteral("the system's secret store: ") + error->message);
  g_error_free(error);
  return result;
}

}  // namespace

Result<std::optional<QByteArray>> SystemSecrets::get(const QByteArray& name) {
  GError* error = nullptr;
  gchar* found =
      secret_password_lookup_sync(&schema(), nullptr, &error, "name", name.constData(), nullptr);
  if (error) return failure(error);
  if (!found) {
    // The answer is the same when the user has declined to unlock the store.
    GList* locked = secret_password_search_sync(&schema(), SECRET_SEARCH_ALL, nullptr, &error,
                                                "name", name.constData(), nullptr);
    if (error) return failure(error);
    if (!locked) return std::optional<QByteArray>();
    g_list_free_full(locked, g_object_unref);
    return Error(Error::Kind::File, "the system's secret store is locked");
  }
  QByteArray secret = QByteArray::fromHex(found);
  secret_password_free(found);
  return std::optional(secret);
}

Result<> SystemSecrets::set(const QByteArray& name, const QByteArray& secret) {
  GError* error = nullptr;
  secret_password_store_sync(&schema(), SECRET_COLLECTION_DEFAULT, "ぽむる",
                             secret.toHex().constData(), nullptr, &error, "name", name.constData(),
                             nullptr);
  if (error) return failure(error);
  return {};
}
