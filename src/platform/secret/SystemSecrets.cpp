#include "platform/secret/SystemSecrets.h"

#include <libsecret/secret.h>

#include <future>
#include <thread>

#include "platform/time/Clock.h"

namespace {

// For whoever has to type his password.
constexpr std::chrono::seconds Patience{30};
// A start looks several times, but asks him once.
constexpr double Pause = 10'000;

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

/// While it's locked it denies all that it holds, and what is stored then takes the place of that.
Result<> unlock() {
  GError* error = nullptr;
  SecretService* service = secret_service_get_sync(SECRET_SERVICE_NONE, nullptr, &error);
  if (error) return failure(error);
  SecretCollection* usual = secret_collection_for_alias_sync(
      service, SECRET_COLLECTION_DEFAULT, SECRET_COLLECTION_NONE, nullptr, &error);
  int opened = 1;  // without any, the first secret makes one
  if (usual) {
    GList all{usual, nullptr, nullptr};
    opened = secret_service_unlock_sync(service, &all, nullptr, nullptr, &error);
    g_object_unref(usual);
  }
  g_object_unref(service);
  if (error) return failure(error);
  if (opened == 0) return Error(Error::Kind::File, "the system's secret store is locked");
  return {};
}

Result<std::optional<QByteArray>> look(const QByteArray& name) {
  if (auto unlocked = unlock(); !unlocked) return unlocked.error();
  GError* error = nullptr;
  gchar* found =
      secret_password_lookup_sync(&schema(), nullptr, &error, "name", name.constData(), nullptr);
  if (error) return failure(error);
  if (!found) return std::optional<QByteArray>();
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
  static std::pair<double, Error> refusal(-Pause, Error());
  if (Clock::now() - refusal.first < Pause) return refusal.second;
  auto found = withPatience([=] { return look(name); });
  if (!found) refusal = {Clock::now(), found.error()};
  return found;
}

Result<> SystemSecrets::set(const QByteArray& name, const QByteArray& secret) {
  return withPatience([=] { return store(name, secret); });
}
