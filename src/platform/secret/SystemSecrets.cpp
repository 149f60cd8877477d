#include "platform/secret/SystemSecrets.h"

#include <libsecret/secret.h>

#include <future>
#include <thread>

namespace {

// For whoever has to type his password.
constexpr std::chrono::seconds Patience{30};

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

/// Some stores never answer whoever has declined to open them. That question is left behind then.
template <class Ask>
auto withPatience(Ask ask) -> decltype(ask()) {
  std::packaged_task<decltype(ask())()> task(std::move(ask));
  auto answer = task.get_future();
  std::thread(std::move(task)).detach();
  if (answer.wait_for(Patience) == std::future_status::ready) return answer.get();
  return Error(Error::Kind::File, "the system's secret store doesn't answer");
}

Result<std::optional<QByteArray>> look(const QByteArray& name) {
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

Result<> store(const QByteArray& name, const QByteArray& secret) {
  GError* error = nullptr;
  secret_password_store_sync(&schema(), SECRET_COLLECTION_DEFAULT, "ぽむる",
                             secret.toHex().constData(), nullptr, &error, "name", name.constData(),
                             nullptr);
  if (error) return failure(error);
  return {};
}

}  // namespace

Result<std::optional<QByteArray>> SystemSecrets::get(const QByteArray& name) {
  return withPatience([=] { return look(name); });
}

Result<> SystemSecrets::set(const QByteArray& name, const QByteArray& secret) {
  return withPatience([=] { return store(name, secret); });
}
